// Whose copies lie on this device. They never reach the next teacher who signs in.
import { esRegistro } from '../../../runtime/registro';
import { clavesGuardadas, DE_UN_PROFESOR } from '../../comun/claves-de-copias';
import { esDe, type Propietario, propietarioActual } from '../../comun/propietario';
import { borrarEntrada, escribirCaptura, leerEntrada } from './entradas';

const NOTA = 'propietario';

function leerNota(): Partial<Propietario> {
  const nota = leerEntrada(NOTA);
  return esRegistro(nota) ? nota : {};
}

/**
 * Names who writes on this page. Where the session names no teacher, since another tab has signed in somebody of the
 * office or chosen another school, it is the one whose classes lie here: else the next teacher would get what is
 * written, or nobody.
 */
export function autorActual(): Propietario {
  const actual = propietarioActual();
  return actual.profesor ? actual : { ...actual, ...leerNota() };
}

/** Deletes the copies in localStorage. */
export function borrarEntradas(): void {
  for (const clave of clavesGuardadas(DE_UN_PROFESOR)) localStorage.removeItem(clave);
}

/** Forgets the last teacher, once all copies are gone. */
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
 * Deletes the last teacher's copies when another one has signed in. `borrarFilas` deletes those in the database. Until
 * it has ended the copies keep their owner's name: the page may end before.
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
