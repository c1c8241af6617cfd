export * from './badges';
export * from './dataList';
export * from './ids';
export * from './listState';
export * from './requestState';
export * from './selectors';
export * from './subFilters';
export * from './transform';
