import { useState } from 'react';
import { isPlainRecord } from '@/lib/equality';

type Fields = Record<string, unknown>;

const isPlain = (value: unknown): value is Fields => Array.isArray(value) || isPlainRecord(value);

/** Components, whose names begin with a capital, are what they are; handlers can stand in for each other. */
const isComponent = (name: string) => /^[A-Z]/.test(name);

function isAlike(one: unknown, other: unknown, name = ''): boolean {
  if (one === other) return true;
  if (isComponent(name)) return false;
  if (typeof one === 'function') return typeof other === 'function';
  if (!isPlain(one) || !isPlain(other)) return false;
  const names = Object.keys(one);
  return names.length === Object.keys(other).length && names.every((key) => isAlike(one[key], other[key], key));
}

/** A copy whose handlers call what stands in their place at that time. */
function forwarding(value: unknown, getNewest: () => unknown, name = ''): unknown {
  if (isComponent(name)) return value;
  if (typeof value === 'function') return (...inputs: unknown[]) => (getNewest() as Function | undefined)?.(...inputs);
  if (!isPlain(value) || Array.isArray(value)) return value;
  const copy = (key: string) => forwarding(value[key], () => (getNewest() as Fields | undefined)?.[key], key);
  return Object.fromEntries(Object.keys(value).map((key) => [key, copy(key)]));
}

function createSettler<Props>() {
  let newest: Props | undefined;
  let settled: Props;
  return (props: Props): Props => {
    const isChanged = !isAlike(newest, props);
    newest = props;
    if (isChanged) settled = forwarding(props, () => newest) as Props;
    return settled;
  };
}

/** The props as one record, which is replaced only when a value changes. Its handlers are never stale. */
export function useSettled<Props extends object>(props: Props): Props {
  const [settle] = useState(createSettler<Props>);
  return settle(props);
}
