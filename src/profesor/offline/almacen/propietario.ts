import { esRegistro } from '../../../runtime/registro';
import { clavesGuardadas, DE_UN_PROFESOR } from '../../comun/claves-de-copias';
import { esDe, type Propietario, propietarioActual } from '../../comun/propietario';
import { borrarEntrada, escribirCaptura, leerEntrada } from './espacio';

const NOTA = 'propietario';

function leerNota(): Partial<Propietario> {
  const nota = leerEntrada(NOTA);
  return esRegistro(nota) ? nota : {};
}

/** The key-value store's part of the copies. */
export function borrarEntradas(): void {
  for (const clave of clavesGuardadas(DE_UN_PROFESOR)) localStorage.removeItem(clave);
}

/** Nothing of the last teacher is left. */
export const olvidarPropietario = (): void => borrarEntrada(NOTA);

/** The next teacher on this device starts without the copies of the last one. `borrarFilas` empties the database's. */
export function olvidarCopiasAjenas(borrarFilas: () => Promise<void>): void {
  const actual = propietarioActual();
  const anterior = leerNota();
  const esAjena = !esDe(actual, anterior);
  if (!esAjena && (anterior.profesor || !actual.profesor)) return;
  try {
    if (esAjena) borrarEntradas();
    escribirCaptura(NOTA, actual);
  } catch (error) {
    console.warn('[TesmorOffline] No se anotó de quién son las copias:', error);
  }
  if (esAjena)
    borrarFilas().catch((error) => {
      console.warn('[TesmorOffline] Las copias anteriores siguen en la base:', error);
      escribirCaptura(NOTA, anterior);
    });
}
