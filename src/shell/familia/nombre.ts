import { sesionLista } from '../../runtime/sesion/hidratacion';

interface Fuentes {
  /** Functions that read the name from the device or the page, the nearest first; empty where it isn't there. */
  cercanas: (() => string)[];
  preguntar: () => Promise<string>;
  /** Asks also where the name is known: it may have changed. */
  siemprePregunta?: boolean;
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
export async function escribirNombre({ cercanas, preguntar, siemprePregunta }: Fuentes): Promise<void> {
  const campo = document.getElementById('user-fullname');
  if (!campo) return;
  await sesionLista();
  const sabido = cercanas.map((leer) => leer()).find(Boolean);
  if (sabido) campo.textContent = sabido;
  if (sabido && !siemprePregunta) return;
  const nombre = await preguntarSiContesta(preguntar);
  if (nombre) campo.textContent = nombre;
}
