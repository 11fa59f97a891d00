// Where the queues are stored: in the browser and, for some of them, a second time in the phone app.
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

/** Changes a stored queue. No other tab comes between reading and writing. Fails when the browser has no room. */
export function cambiarLista(clave: string, cambio: (lista: Registro[]) => Registro[]): void {
  localStorage.setItem(clave, JSON.stringify(cambio(leerLista(clave))));
}

let copiando: Promise<unknown> = Promise.resolve();

/** Copies a queue to the phone app, one copy after the other, so that the latest stays. */
export function copiarAlTelefono(clave: string): void {
  const copiar = () => preferencias()?.guardar(clave, localStorage.getItem(clave) ?? '[]');
  copiando = copiando
    .then(copiar)
    .catch((error) => console.warn(`[Pendientes] El teléfono no guardó la copia de ${clave}:`, error));
}

/** Restores a queue from the phone app's copy where the browser has been emptied. */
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
