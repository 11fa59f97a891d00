import { type Options, transform, version } from '@swc/core';
import type { Files } from './files.mts';

const OPTIONS: Options = {
  isModule: false,
  sourceMaps: true,
  minify: true,
  jsc: { target: 'es2022', minify: { compress: { passes: 2 }, mangle: true } },
};

/** Names what makes scripts smaller, and how. Other ways write other bytes. */
export const COMPACTOR = JSON.stringify([version, OPTIONS]);

/** Makes built scripts some five in a hundred smaller than esbuild does: so much less comes over a phone's line. */
export async function compact(files: Files): Promise<Files> {
  const textOf = (address: string) => Buffer.from(files.get(address)?.contents ?? '').toString();
  const smaller = [...files].map(async ([address, file]) => {
    if (!address.endsWith('.js')) return [];
    const { code, map } = await transform(textOf(address), { ...OPTIONS, inputSourceMap: textOf(`${address}.map`) });
    const made = { [address]: `${code}\n//# sourceMappingURL=${address}.map\n`, [`${address}.map`]: map ?? '' };
    return Object.entries(made).map(([name, text]) => [name, { ...file, contents: Buffer.from(text) }] as const);
  });
  return new Map([...files, ...(await Promise.all(smaller)).flat()]);
}
