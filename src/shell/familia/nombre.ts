import { sesionLista } from '../../runtime/sesion/hidratacion';

interface Fuentes {
  /** What the device or the page knows, the nearest first; empty where it doesn't. */
  cercanas: (() => string)[];
  preguntar: () => Promise<string>;
}

async function preguntarSiContesta(preguntar: Fuentes['preguntar']): Promise<string> {
  try {
    return await preguntar();
  } catch (error) {
    console.debug('[Tesmor] No se pudo preguntar el nombre:', error);
    return '';
  }
}

/** Writes into the top panel who is signed in, from what is nearest. */
export async function escribirNombre({ cercanas, preguntar }: Fuentes): Promise<void> {
  const campo = document.getElementById('user-fullname');
  if (!campo) return;
  await sesionLista();
  const sabido = cercanas.map((leer) => leer()).find(Boolean);
  const nombre = sabido ?? (await preguntarSiContesta(preguntar));
  if (nombre) campo.textContent = nombre;
}
