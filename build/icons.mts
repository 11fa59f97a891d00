import { readFileSync } from 'node:fs';
import { optimize } from 'svgo';
import { ICONOS } from '../src/estilos/iconos';
import { builtFile } from './files.mts';

/** Whole units of the 960 that an icon measures are finer than any screen shows. */
const ROUNDED = { plugins: [{ name: 'preset-default' as const, params: { floatPrecision: 0 } }] };

const symbolOf = (name: string) =>
  optimize(readFileSync(`node_modules/@material-symbols/svg-600/rounded/${name}.svg`, 'utf8'), ROUNDED)
    .data.replace(/<svg [^>]*>/, `<symbol id="${name}" viewBox="0 -960 960 960">`)
    .replace('</svg>', '</symbol>');

/** One file with every icon in use. */
export const iconSprite = builtFile(`<svg xmlns="http://www.w3.org/2000/svg">${ICONOS.map(symbolOf).join('')}</svg>`);
export const iconVersion = iconSprite.version;
