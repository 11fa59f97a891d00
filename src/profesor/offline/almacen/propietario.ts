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

function anotar(propietario: Propietario): void {
  try {
    escribirCaptura(NOTA, propietario);
  } catch (error) {
    console.warn('[TesmorOffline] No se anotó de quién son las copias:', error);
  }
}

let seBorran = false;

/**
 * The next teacher on this device starts without the copies of the last one. `borrarFilas` empties the database's. The
 * page may end before that: until then the copies have their owner.
 */
export function olvidarCopiasAjenas(borrarFilas: () => Promise<void>): void {
  const actual = propietarioActual();
  const anterior = leerNota();
  if (esDe(actual, anterior)) {
    if (!anterior.profesor && actual.profesor) anotar(actual);
    return;
  }
  if (seBorran) return;
  seBorran = true;
  borrarEntradas();
  borrarFilas()
    .then(
      () => anotar(actual),
      (error) => console.warn('[TesmorOffline] Las copias anteriores siguen en la base:', error),
    )
    .finally(() => {
      seBorran = false;
    });
}
