// The draft of a timetable: what was read in a file, as staff correct it.
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import { leerHora, leerHoraDeHorario, leerHoraEscrita } from '../../../../runtime/formato/hora-escolar';
import type { Opcion } from '../../../../runtime/formulario/opciones';
import { idDe } from '../../../../runtime/registro';
import type { Catalogos, Fila, Lectura } from '../../datos/importacion-horarios';
import { DIAS } from '../dias';

export interface Campo {
  /** Member of the row that it corrects. */
  nombre: string;
  /** Name for those who hear the page. */
  etiqueta: string;
  tipo: 'hora' | 'texto' | 'eleccion';
  /** Choices: fixed ones, or the server's list of that name. */
  opciones?: readonly Opcion[] | string;
  /** First choice, where none is made yet. */
  ninguna?: string;
  /** Said of rows that lack it and can't become entries so: "Hay 2 fila(s) sin grupo asignado..." */
  siFalta?: string;
  nota?: (fila: Fila) => string;
}

/** Field for the day of a row, in both timetables. */
export const CAMPO_DIA: Campo = {
  nombre: 'dia',
  etiqueta: 'Día',
  tipo: 'eleccion',
  opciones: DIAS.map((dia) => ({ id: dia, nombre: dia })),
  ninguna: 'Seleccione día...',
  siFalta: 'sin día asignado. Por favor selecciónalo o descarta la fila.',
};

/** Field for the group whose hours a row holds. */
export const CAMPO_GRUPO: Campo = {
  nombre: 'idGrupo',
  etiqueta: 'Grupo',
  tipo: 'eleccion',
  opciones: 'grupos',
  ninguna: 'Seleccione grupo...',
  siFalta: 'sin grupo asignado. Por favor selecciónalo o descarta la fila.',
};

export const opcionesDe = ({ opciones = [] }: Campo, catalogos: Catalogos): readonly Opcion[] =>
  typeof opciones === 'string' ? (catalogos[opciones] ?? []) : opciones;

export const valorDe = (fila: Fila, { nombre }: Campo): string => String(fila[nombre] ?? '');

/** Gives what the file says, as far as the school knows it. The rest is left to choose. */
function reconocer(valor: unknown, campo: Campo, catalogos: Catalogos): string {
  if (campo.tipo === 'texto') return String(valor ?? '');
  if (campo.tipo === 'hora') {
    const hora = leerHora(valor) || String(valor ?? '').trim();
    return leerHoraDeHorario(hora) || hora;
  }
  const buscado = normalizarTextoBusqueda(idDe(valor));
  return opcionesDe(campo, catalogos).find(({ id }) => normalizarTextoBusqueda(id) === buscado)?.id ?? '';
}

/** Puts the school's own words into the rows. What a row lacks stays missing: the server has its own rules for it. */
export const reconocerFilas = ({ filas, catalogos }: Lectura, campos: readonly Campo[]): Fila[] =>
  filas.map((fila) => {
    const suyos = campos.filter(({ nombre }) => nombre in fila);
    return {
      ...fila,
      ...Object.fromEntries(suyos.map((campo) => [campo.nombre, reconocer(fila[campo.nombre], campo, catalogos)])),
    };
  });

/** Reads what was typed. A time that is none stays as it is, to be corrected. */
export const escrito = (valor: string, { tipo }: Campo): string =>
  (tipo === 'hora' && leerHoraDeHorario(leerHoraEscrita(valor))) || valor.trim();

const NO_ES_HORA = 'con una hora que no existe. Escríbela como 07:30.';

/** Says why a row can't be used as it is; the text is empty when it can. */
export function motivoDe(fila: Fila, campo: Campo): string {
  const valor = valorDe(fila, campo);
  if (!valor) return campo.siFalta ?? '';
  return campo.tipo === 'hora' && leerHoraEscrita(valor) !== valor ? NO_ES_HORA : '';
}

/** Says what holds the whole batch back. */
export function motivoDelLote(filas: readonly Fila[], campos: readonly Campo[]): string {
  for (const campo of campos) {
    const motivos = filas.map((fila) => motivoDe(fila, campo)).filter(Boolean);
    if (motivos[0]) return `Hay ${motivos.length} fila(s) ${motivos[0]}`;
  }
  return '';
}
