/** Prints one figure with what it should stay under. Judging it is up to the reader. */
export const line = (name: string, figure: string, goal = '') =>
  console.log(`  ${name.padEnd(44)}${figure.padStart(9)}   ${goal}`);

export const seconds = (ms: number) => `${(ms / 1000).toFixed(2)} s`;
export const milliseconds = (ms: number) => `${Math.round(ms)} ms`;
export const kilobytes = (bytes: number) => `${Math.round(bytes / 1000)} kB`;
