/** What Android does to the window when the keyboard opens. iOS has no such mode. */
export type SoftInputMode = 'resize' | 'pan' | 'nothing';

export function setSoftInputMode(_mode: SoftInputMode): void {}
