// Reads the classes of a list as the school has them: where a list says "1°" and "Matutino", the codes may be "1SEM" and "MAT".
import type { Opcion } from '../../../runtime/formulario/opciones';
import type { Fila } from '../../comun/datos/importacion';
import { normalizarEncabezado } from './columnas';
import type { ClaseElegida } from './revision';

type ParteDeClase = keyof ClaseElegida;

/** What the school has of each, to choose from. */
export type ClasesDelPlantel = Record<ParteDeClase, readonly Opcion[]>;

const NOMBRES: Record<ParteDeClase, string> = { Id_Grado: 'grado', Id_Grupo: 'grupo', idTurno: 'turno' };
const ORDINALES = ['primer', 'segundo', 'tercer', 'cuarto', 'quinto', 'sexto'];

/** Gives the number of a grade, however it is written: "1°", "1er semestre", "Primero", "1SEM". */
function numeroDeGrado(escrito: string): number {
  const texto = normalizarEncabezado(escrito);
  return Number.parseInt(texto, 10) || ORDINALES.findIndex((uno) => texto.startsWith(uno)) + 1;
}

const sinRotulo = (escrito: string) => normalizarEncabezado(escrito).replace(/^(grado|grupo|turno) /, '');

function hallar(parte: ParteDeClase, escrito: string, opciones: readonly Opcion[]): Opcion | undefined {
  const buscado = sinRotulo(escrito);
  const hallada = opciones.find(({ id, nombre }) => [id, nombre].some((uno) => sinRotulo(uno) === buscado));
  const numero = parte === 'Id_Grado' && numeroDeGrado(escrito);
  if (hallada || !numero) return hallada;
  const [unica, ...otras] = opciones.filter(
    ({ id, nombre }) => (numeroDeGrado(id) || numeroDeGrado(nombre)) === numero,
  );
  return otras.length ? undefined : unica;
}

/**
 * Puts the school's codes in the place of what the list says. What the school doesn't have is said of its student. Tells
 * whether there is such.
 */
export function hayClasesAjenas(filas: readonly Fila[], plantel: ClasesDelPlantel): boolean {
  let hay = false;
  for (const fila of filas)
    for (const parte of Object.keys(NOMBRES) as ParteDeClase[]) {
      const escrito = fila.datos[parte];
      if (!escrito) continue;
      const hallada = hallar(parte, escrito, plantel[parte]);
      if (hallada) {
        fila.datos[parte] = hallada.id;
        continue;
      }
      const mensaje = `El plantel no tiene el ${NOMBRES[parte]} ${escrito}. Elige otro arriba.`;
      fila.conflictos.push({ campo: parte, tipo: 'CLASE', mensaje, sugerencia: '' });
      if (!fila.inscrito) fila.estado = 'DISCREPANCIA';
      hay = true;
    }
  return hay;
}
