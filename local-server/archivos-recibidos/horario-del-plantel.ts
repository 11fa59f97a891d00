import { utils, type WorkSheet } from '@e965/xlsx';
import { escribirGrado, nombrarGrupoYTurno } from '../../src/runtime/formato/grado';
import { type Clase, claveDeClase } from '../modelo/tipos';
import { Rechazo } from '../respuestas';
import { exigir, textoDe } from '../rutas/leer';
import type { Tienda } from '../tienda/tienda';
import { abrirLibro } from './libro';

/** A whole class under one id: a group's letter is there in every grade. */
export interface GrupoEscolar {
  id: string;
  nombre: string;
  clase: Clase;
}

/**
 * Lists every class that the school can have: a new one begins with its timetable, before it has teachers or students.
 */
export const gruposEscolares = ({ grados, grupos, turnos }: Tienda): GrupoEscolar[] =>
  [...grados.keys()]
    .flatMap((Id_Grado) =>
      [...grupos.values()].flatMap(({ Id_Grupo, Grupo }) =>
        [...turnos.values()].map(({ Id_Turno, Turno }) => ({
          id: claveDeClase({ Id_Grado, Id_Grupo, Id_Turno }),
          nombre: nombrarGrupoYTurno({
            grado: escribirGrado(Id_Grado.trim()),
            grupo: Grupo.replace(/^grupo\s+/i, ''),
            turno: Turno,
          }),
          clase: { Id_Grado, Id_Grupo, Id_Turno },
        })),
      ),
    )
    .sort((uno, otro) => uno.nombre.localeCompare(otro.nombre, 'es'));

/**
 * Writes what is merged over several cells into each of them: a subject that is given for two hours stands there once.
 */
function repetirUnidas(hoja: WorkSheet): void {
  const { encode_cell } = utils;
  for (const { s: desde, e: hasta } of hoja['!merges'] ?? [])
    for (let r = desde.r; r <= hasta.r; r++)
      for (let c = desde.c; c <= hasta.c; c++) hoja[encode_cell({ r, c })] = hoja[encode_cell(desde)];
}

/** Gives the rows of the first sheet, as text, where the file is a spreadsheet. Nobody here reads pictures. */
export function filasDelArchivo({ base64, nombreArchivo }: Record<string, unknown>): string[][] | undefined {
  const contenido = textoDe(base64);
  exigir(contenido, 'El archivo está vacío.');
  if (!/\.(xlsx?|csv)$/i.test(textoDe(nombreArchivo))) return undefined;
  try {
    const { Sheets, SheetNames } = abrirLibro(contenido, textoDe(nombreArchivo));
    const hoja = Sheets[SheetNames[0] ?? ''] ?? {};
    repetirUnidas(hoja);
    return utils.sheet_to_json<string[]>(hoja, { header: 1, raw: false, defval: '' });
  } catch (error) {
    console.warn('Unreadable spreadsheet:', error);
    throw new Rechazo('DATOS_INVALIDOS', 'El archivo no se pudo leer.');
  }
}
