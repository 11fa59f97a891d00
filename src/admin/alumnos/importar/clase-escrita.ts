// Reads a list's classes as the school has them: for "1°" and "Matutino" the codes may be "1SEM" and "MAT".
import type { Opcion } from '../../../runtime/formulario/opciones';
import type { Fila } from '../../comun/datos/importacion';
import { normalizarEncabezado } from './encabezados';
import type { ClaseElegida } from './revision';

type ParteDeClase = keyof ClaseElegida;

/** What the school has of each, to choose from. */
export type ClasesDelPlantel = Record<ParteDeClase, readonly Opcion[]>;

const NOMBRES: Record<ParteDeClase, string> = { Id_Grado: 'grado', Id_Grupo: 'grupo', idTurno: 'turno' };
export const ORDINALES = ['primer', 'segundo', 'tercer', 'cuarto', 'quinto', 'sexto'];

/** Gives the number of a grade, however it is written: "1°", "1er semestre", "Primero", "1SEM". */
function numeroDeGrado(escrito: string): number {
  const texto = normalizarEncabezado(escrito);
  return Number.parseInt(texto, 10) || ORDINALES.findIndex((uno) => texto.startsWith(uno)) + 1;
}

const sinRotulo = (escrito: string) => normalizarEncabezado(escrito).replace(/^(grado|grupo|turno) /, '');

function hallar(parte: ParteDeClase, escrito: string, opciones: readonly Opcion[]): Opcion | undefined {
  const buscado = sinRotulo(escrito);
  const hallada = opciones.find(({ id, nombre }) => [id, nombre].some((uno) => sinRotulo(uno) === buscado));
  if (hallada || parte === 'Id_Grupo') return hallada;
  const numero = numeroDeGrado(escrito);
  const [unica, ...otras] = opciones.filter(({ id, nombre }) =>
    parte === 'idTurno'
      ? sinRotulo(nombre).startsWith(buscado) // "M", "Vesp."
      : numero && (numeroDeGrado(id) || numeroDeGrado(nombre)) === numero,
  );
  return otras.length ? undefined : unica;
}

/**
 * Takes "1°A" in the column of the group for grade and group, as schools name a class, and "1° A Matutino" for its
 * shift, too. "301" is a group of the third grade.
 */
function separarGrado({ datos }: Fila, plantel: ClasesDelPlantel): void {
  const { Id_Grado = '', Id_Grupo = '' } = datos;
  if (hallar('Id_Grupo', Id_Grupo, plantel.Id_Grupo)) {
    const [numero = ''] = /^\d(?=\d\d$)/.exec(sinRotulo(Id_Grupo)) ?? [];
    datos.Id_Grado ||= hallar('Id_Grado', numero, plantel.Id_Grado)?.id ?? '';
    return;
  }
  const clase = sinRotulo(Id_Grupo);
  const turno = plantel.idTurno.find(({ nombre }) => clase.endsWith(` ${sinRotulo(nombre)}`));
  const sinTurno = turno ? clase.slice(0, -sinRotulo(turno.nombre).length - 1) : clase;
  const [, escrito = '', letra = ''] = /^(.+?) ?([a-z])$/.exec(sinTurno) ?? [];
  const grado = hallar('Id_Grado', escrito, plantel.Id_Grado);
  const grupo = hallar('Id_Grupo', letra, plantel.Id_Grupo);
  if (!grado || !grupo || (Id_Grado && hallar('Id_Grado', Id_Grado, plantel.Id_Grado) !== grado)) return;
  Object.assign(datos, { Id_Grado: grado.id, Id_Grupo: grupo.id });
  if (turno) datos.idTurno ||= turno.id;
}

const fallaDe = (parte: ParteDeClase, escrito: string) =>
  escrito ? `El plantel no tiene el ${NOMBRES[parte]} ${escrito}. Elige otro.` : `Falta el ${NOMBRES[parte]}.`;

/**
 * Puts the school's codes in the place of what the list says. What the school doesn't have is said of its student, and
 * so is what he lacks and others of the list have. Tells whether there is such.
 */
export function hayClasesPorElegir(filas: readonly Fila[], plantel: ClasesDelPlantel): boolean {
  for (const fila of filas) separarGrado(fila, plantel);
  let hay = false;
  for (const parte of Object.keys(NOMBRES) as ParteDeClase[]) {
    const laTrae = filas.some(({ datos }) => datos[parte]);
    for (const fila of laTrae ? filas : []) {
      const escrito = fila.datos[parte] ?? '';
      const hallada = escrito && hallar(parte, escrito, plantel[parte]);
      if (hallada) fila.datos[parte] = hallada.id;
      if (hallada || (fila.inscrito && !escrito)) continue;
      fila.conflictos.push({ campo: parte, tipo: 'CLASE', mensaje: fallaDe(parte, escrito), sugerencia: '' });
      if (!fila.inscrito) fila.estado = 'DISCREPANCIA';
      hay = true;
    }
  }
  return hay;
}
