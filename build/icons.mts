import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { ICONOS } from '../src/estilos/iconos';

const symbolOf = (name: string) =>
  readFileSync(`node_modules/@material-symbols/svg-600/rounded/${name}.svg`, 'utf8')
    .replace(/<svg [^>]*>/, `<symbol id="${name}" viewBox="0 -960 960 960">`)
    .replace('</svg>', '</symbol>');

/** One file with every icon in use. */
export const iconSprite = `<svg xmlns="http://www.w3.org/2000/svg">${ICONOS.map(symbolOf).join('')}</svg>`;
export const iconVersion = createHash('md5').update(iconSprite).digest('hex').slice(0, 8);
