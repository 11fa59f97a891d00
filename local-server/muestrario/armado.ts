import { readdirSync, readFileSync, statSync } from 'node:fs';
import { outputFolder } from '../../build/output-folder.mjs';

/** Built pages and scripts, by address. */
export type Textos = Record<string, string>;

/**
 * Keeps what `armar.mts` has built, which takes seconds: servers that run side by side, as the journeys' do, share it.
 */
export const ARMADO = 'node_modules/.cache/local-server/muestrario.json';

/** Names the site that the pages belong to, and when any of their sources was last written. */
export function versionActual() {
  const escritos = [outputFolder, 'src', 'local-server/muestrario'].flatMap((carpeta) =>
    readdirSync(carpeta, { recursive: true, encoding: 'utf8' }).map(
      (nombre) => statSync(`${carpeta}/${nombre}`).mtimeMs,
    ),
  );
  return `${outputFolder} ${Math.max(...escritos)}`;
}

export function leerArmado(version: string): Textos | undefined {
  try {
    const guardado = JSON.parse(readFileSync(ARMADO, 'utf8'));
    return guardado.version === version ? guardado.textos : undefined;
  } catch {
    return undefined;
  }
}
