import { readFileSync } from 'node:fs';
import { optimize } from 'svgo';
import { ICONOS } from '../src/estilos/iconos';
import { builtFile } from './files.mts';

/** Each icon is drawn 960 units wide. On a grid of 480 its curves look the same and weigh less. */
const FINER = 2;
const SIZE = 960 / FINER;

const symbolOf = (name: string) => {
  const drawing = readFileSync(`node_modules/@material-symbols/svg-600/rounded/${name}.svg`, 'utf8');
  return optimize(drawing.replaceAll('<path ', `<path transform="scale(${1 / FINER})" `), {
    plugins: [{ name: 'preset-default', params: { floatPrecision: 0 } }],
  })
    .data.replace(/<svg [^>]*>/, `<symbol id="${name}" viewBox="0 -${SIZE} ${SIZE} ${SIZE}">`)
    .replace('</svg>', '</symbol>');
};

/** One file with every icon in use. */
export const iconSprite = builtFile(`<svg xmlns="http://www.w3.org/2000/svg">${ICONOS.map(symbolOf).join('')}</svg>`);
export const iconVersion = iconSprite.version;
