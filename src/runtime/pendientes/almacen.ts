// Lists of what waits on the device, in the browser's store and, where the app keeps one, in the phone's.
import { preferencias } from '../plataforma/telefono';
import { esRegistro, type Registro } from '../registro';
import { esperarAlTelefono } from '../sesion/espera';

export function leerLista(clave: string): Registro[] {
  try {
    const guardado: unknown = JSON.parse(localStorage.getItem(clave) ?? '[]');
    return (Array.isArray(guardado) ? guardado : [guardado]).filter(esRegistro);
  } catch (error) {
    console.warn(`[Pendientes] ${clave} es ilegible:`, error);
    return [];
  }
}

/** Reading and writing are one step: no other tab comes in between. Fails when the browser has no room. */
export function cambiarLista(clave: string, cambio: (lista: Registro[]) => Registro[]): void {
  localStorage.setItem(clave, JSON.stringify(cambio(leerLista(clave))));
}

let copiando: Promise<unknown> = Promise.resolve();

/** The phone keeps a copy, always of the latest list. */
export function copiarAlTelefono(clave: string): void {
  const copiar = () => preferencias()?.guardar(clave, localStorage.getItem(clave) ?? '[]');
  copiando = copiando
    .then(copiar)
    .catch((error) => console.warn(`[Pendientes] El teléfono no guardó la copia de ${clave}:`, error));
}

/** Gives an emptied browser back what the phone remembers. */
export async function recuperarDelTelefono(clave: string): Promise<void> {
  if (localStorage.getItem(clave) !== null) return;
  const recuperar = async () => {
    const copia = await preferencias()?.leer(clave);
    if (copia && localStorage.getItem(clave) === null) localStorage.setItem(clave, copia);
  };
  await esperarAlTelefono(
    recuperar().catch((error) => console.warn(`[Pendientes] El teléfono no devolvió ${clave}:`, error)),
  );
}
