import { readFileSync } from 'node:fs';
import { ICONOS } from '../src/estilos/iconos';
import { builtFile } from './files.mts';

const symbolOf = (name: string) =>
  readFileSync(`node_modules/@material-symbols/svg-600/rounded/${name}.svg`, 'utf8')
    .replace(/<svg [^>]*>/, `<symbol id="${name}" viewBox="0 -960 960 960">`)
    .replace('</svg>', '</symbol>');

/** One file with every icon in use. */
export const iconSprite = builtFile(`<svg xmlns="http://www.w3.org/2000/svg">${ICONOS.map(symbolOf).join('')}</svg>`);
export const iconVersion = iconSprite.version;
