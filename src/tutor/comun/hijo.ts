// The child that the page is about. Many guardians have two in the school, and each of them in a tab of its own.
import { clavesDeCopias, guardarCopia, leerCopia } from '../../runtime/copias';
import type { Alumno } from '../../runtime/datos/alumno';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { registroDe, texto } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { pedirHijos } from './datos/hijos';
import { conSesion } from './sesion-terminada';

interface HijoDeLaPagina {
  /** Empty until a guardian or, the first time, the server has chosen. */
  id: string;
  /** True when the page was opened for this child already. */
  alAbrir: boolean;
  /** True once the school has named the child among the guardian's. */
  vinculado: boolean;
}

declare global {
  interface Window {
    /** Shared by the page's scripts, each of which has its own copy of this module. */
    _tesmorHijo?: HijoDeLaPagina;
    _tesmorHijos?: Promise<Alumno[]>;
  }
  interface WindowEventMap {
    /** Sent when an answer has told which child the server chose. */
    'tesmor:tutor-hijo': Event;
  }
}

const EN_DIRECCION = 'idAlumnado';

/** Gives this page's address with another child in it, or with none. */
export function direccionCon(id: string): string {
  const url = new URL(location.href);
  if (id) url.searchParams.set(EN_DIRECCION, id);
  else url.searchParams.delete(EN_DIRECCION);
  return url.href;
}

/** Sets the child for the pages to come. */
export const elegirHijo = (id: string): void => guardarLocal(CLAVE.hijoElegido, id);

/** Has whoever goes back to this page find it with its child, also after a look at another one's notice. */
const recordarHijo = (hijo: string, direccion = location.href): void =>
  history.replaceState({ ...history.state, hijo }, '', direccion);

function hijoAlAbrir(): HijoDeLaPagina {
  const enDireccion = new URLSearchParams(location.search).get(EN_DIRECCION)?.trim();
  const suyo = enDireccion || texto(registroDe(history.state), 'hijo');
  if (suyo) elegirHijo(suyo);
  const id = suyo || leerLocal(CLAVE.hijoElegido);
  recordarHijo(id);
  return { id, alAbrir: id !== '', vinculado: false };
}

function hijoDeLaPagina(): HijoDeLaPagina {
  window._tesmorHijo ??= hijoAlAbrir();
  return window._tesmorHijo;
}

/** Gives the page's child, for requests. It stays the same whatever another tab chooses; empty: the server chooses. */
export const idDelHijo = (): string => hijoDeLaPagina().id;

/** Gives the children that the device knows. It has no list after a sign-in. */
const listaGuardada = () => leerCopia<Alumno[]>(CLAVE.hijos)?.datos;

export const hijosGuardados = (): Alumno[] => listaGuardada() ?? [];

const esDe = (hijos: readonly Alumno[], id: string) => hijos.some((hijo) => hijo.id === id);

const SIN_SU_HIJO = 'tesmor_tutor_sin_su_hijo';

/** Tells once whether the page has opened anew because its child is no longer the guardian's. */
export function abrioSinSuHijo(): boolean {
  const fueAsi = sessionStorage.getItem(SIN_SU_HIJO) !== null;
  sessionStorage.removeItem(SIN_SU_HIJO);
  return fueAsi;
}

/** Opens the page anew without its child, who is no longer the guardian's, and hides it until then. Never settles. */
function abrirConOtro(): Promise<never> {
  document.documentElement.hidden = true;
  sessionStorage.setItem(SIN_SU_HIJO, 'true');
  recordarHijo('', direccionCon(''));
  location.reload();
  return new Promise(() => {});
}

/**
 * Keeps the pages to come with the child that the guardian is looking at, whatever another tab chose since. Where that
 * tab has heard that the child is gone from the account, the page opens anew.
 */
export function retomarHijo(): void {
  const { id, vinculado } = hijoDeLaPagina();
  const hijos = listaGuardada();
  if (vinculado && hijos && !esDe(hijos, id)) void abrirConOtro();
  else if (id) elegirHijo(id);
}

/** Takes the child that the server chose, where nobody else has, for this page and the next ones. */
export function seTrataDe(id: string): void {
  if (!id || idDelHijo()) return;
  window._tesmorHijo = { id, alAbrir: false, vinculado: esDe(hijosGuardados(), id) };
  elegirHijo(id);
  recordarHijo(id);
  dispatchEvent(new Event('tesmor:tutor-hijo'));
}

/**
 * Gives the key of a screen's copy of an answer about the page's child: `cargarEn(…, () => copiaDelHijo('clases'))`.
 * Copies go when somebody signs out or in, and when the office takes the child from the account.
 */
export const copiaDelHijo = (pantalla: string): string => `tesmor_tutor_${pantalla}_${idDelHijo() || 'default'}`;

/** Removes what the device keeps of children whom the office has taken from the account. */
function olvidarHijos(ids: string[]): void {
  const suyas = [...ids, 'default'].map((id) => `_${id}`);
  for (const clave of clavesDeCopias())
    if (clave.startsWith('tesmor_tutor_') && suyas.some((final) => clave.endsWith(final)))
      localStorage.removeItem(clave);
  if (ids.includes(leerLocal(CLAVE.hijoElegido))) borrarLocal(CLAVE.hijoElegido);
}

/** Asks for the guardian's children. Never settles where the page's child is no longer one of them. */
async function preguntarHijos(): Promise<Alumno[]> {
  const hijos = await conSesion(pedirHijos());
  const actual = hijoDeLaPagina();
  const { id, alAbrir, vinculado } = actual;
  const conocidos = [id, leerLocal(CLAVE.hijoElegido), ...hijosGuardados().map((hijo) => hijo.id)].filter(Boolean);
  const idos = conocidos.filter((uno) => !esDe(hijos, uno));
  if (idos.length) olvidarHijos(idos);
  guardarCopia(CLAVE.hijos, hijos);
  if ((alAbrir || vinculado) && idos.includes(id)) return abrirConOtro();
  actual.vinculado = esDe(hijos, id);
  return hijos;
}

/** Gives the guardian's children: the server's list, or the device's where the server doesn't answer. */
export function conocerHijos(): Promise<Alumno[]> {
  window._tesmorHijos ??= preguntarHijos().catch((error) => {
    window._tesmorHijos = undefined; // the next call asks again
    console.warn('[Tutor] Hijos sin respuesta:', error);
    return hijosGuardados();
  });
  return window._tesmorHijos;
}

/** Gives the page's child, for screens that name it or need one. Where nobody has chosen it is the list's first. */
export async function conocerHijo(): Promise<Alumno | undefined> {
  const hijos = await conocerHijos();
  seTrataDe(hijos[0]?.id ?? '');
  return hijos.find(({ id }) => id === idDelHijo());
}

/**
 * Asks about the page's child, as `conSesion` does. Where the school refuses, it may have taken the child from the
 * account since the page was opened: the list of the guardian's children tells.
 */
export async function delHijo<Datos>(...pregunta: Parameters<typeof conSesion<Datos>>): Promise<Datos> {
  try {
    return await conSesion(...pregunta);
  } catch (error) {
    if (error instanceof PeticionRechazada && error.estado === 403) {
      window._tesmorHijos = undefined;
      await conocerHijos();
    }
    throw error;
  }
}
