// Finds whom a notice is about: many guardians have two children in the school, and hear of both on every page.
import type { Alumno } from '../../runtime/datos/alumno';
import type { Aviso } from '../../runtime/datos/avisos';
import { esDelSitio } from '../../runtime/direcciones/enlace';
import { leerDireccion } from '../../runtime/direcciones/leer';
import { hijosGuardados } from './hijo';

const EN_DIRECCION = 'idAlumnado';

export const BUZON = '/tutor/notificaciones.html';

function paginaDeTutores(direccion: string): URL | undefined {
  const url = direccion ? leerDireccion(direccion, location.origin) : undefined;
  return url && esDelSitio(url) && url.pathname.startsWith('/tutor/') ? url : undefined;
}

/** Gives the child in the address of a guardians' page; empty where it names none. */
export const hijoEn = (direccion: string): string =>
  paginaDeTutores(direccion)?.searchParams.get(EN_DIRECCION)?.trim() ?? '';

/** Gives a page's address for this child, whatever page it is opened from. */
export function sobreElHijo(direccion: string, hijo = ''): string {
  const url = paginaDeTutores(direccion);
  if (!url || !hijo) return direccion;
  url.searchParams.set(EN_DIRECCION, hijo);
  return url.pathname + url.search + url.hash;
}

/** Gives the page that says more of a notice: its own, else its child's inbox. Nothing where it has neither. */
export const paginaDe = ({ url, alumno }: Pick<Aviso, 'url' | 'alumno'>): string | undefined =>
  paginaDeTutores(url)?.href ?? (alumno && sobreElHijo(BUZON, alumno));

/** Gives the guardian's children, once the page or the device knows them. */
export async function hijosSabidos(): Promise<Alumno[]> {
  const guardados = hijosGuardados();
  return guardados.length ? guardados : ((await window._tesmorHijos) ?? []);
}

/** Adds the child's name to notices that don't say it, for guardians with several children. */
export async function nombrarHijos(avisos: Aviso[]): Promise<Aviso[]> {
  const hijos = await hijosSabidos();
  if (hijos.length < 2) return avisos;
  return avisos.map((aviso) => {
    const nombre = hijos.find(({ id }) => id === aviso.alumno)?.nombre ?? '';
    const yaLoDice = [aviso.titulo, aviso.mensaje].some((escrito) => escrito.includes(nombre));
    return yaLoDice ? aviso : { ...aviso, sobre: nombre };
  });
}
