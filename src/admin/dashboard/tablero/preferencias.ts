import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { leerRegistro } from '../../../runtime/registro';
import { guardarPreferencias, leerPreferencias, type Preferencias, pedirPreferencias } from '../../comun/datos/tablero';

const COPIA = 'tesmor_dash_prefs';

/** Change of the board, worked out from the board as it is. */
type Cambio = (antes: Preferencias) => Partial<Preferencias>;

export let preferencias: Preferencias = leerPreferencias({});

/** Set until the server's record has been read. Changes of that time are made on it as soon as it has. */
let sinLeer = true;
const pendientes: Cambio[] = [];

const cambiar = (antes: Preferencias, cambio: Cambio): Preferencias => ({ ...antes, ...cambio(antes) });

function leerCopia(): Preferencias {
  try {
    return leerPreferencias(leerRegistro(localStorage.getItem(COPIA) ?? '') ?? {});
  } catch {
    return leerPreferencias({}); // the browser keeps nothing for this page
  }
}

function escribirCopia() {
  try {
    localStorage.setItem(COPIA, JSON.stringify(preferencias));
  } catch (error) {
    console.warn('[DashboardPrefs] Sin copia en el dispositivo:', error);
  }
}

async function leerDelServidor() {
  const suyas = await pedirPreferencias();
  if (suyas) preferencias = pendientes.reduce(cambiar, suyas);
  sinLeer = false;
  escribirCopia();
}

/** Reads the person's board; where the server doesn't give it, the one that this device had last. */
export async function cargarPreferencias(): Promise<void> {
  preferencias = leerCopia();
  await leerDelServidor().catch((error) => console.warn('[DashboardPrefs] Sin el tablero del servidor:', error));
}

/** Tells a person whose board nobody could give: it looks empty, and isn't. */
export function decirSiNoSeLeyo(): void {
  if (!sinLeer || preferencias.activeWidgets.length) return;
  mostrarNotificacion('No se pudo cargar tu tablero', 'warning', {
    texto: 'Tus tarjetas siguen guardadas.',
    accion: { texto: 'Recargar', hacer: () => location.reload() },
    dura: 60_000,
  });
}

async function enviar() {
  try {
    if (sinLeer) await leerDelServidor();
    await guardarPreferencias(preferencias);
  } catch (error) {
    console.warn('[DashboardPrefs] No se guardó el tablero:', error);
    mostrarNotificacion('No se pudo guardar tu tablero', 'warning', {
      texto: 'El cambio queda solo en este dispositivo.',
    });
  }
}

let enCamino: Promise<void> | undefined;
let siguiente: Promise<void> | undefined;

/** Sends one save at a time. Changes made meanwhile wait for the next one, which carries them all. */
function enviarEnTurno(): Promise<void> {
  siguiente ??= (async () => {
    await enCamino;
    siguiente = undefined;
    enCamino = enviar();
    await enCamino;
  })();
  return siguiente;
}

/** Changes the board, and ends when the change is saved or can't be. */
export function cambiarPreferencias(cambio: Cambio): Promise<void> {
  preferencias = cambiar(preferencias, cambio);
  if (sinLeer) pendientes.push(cambio);
  escribirCopia();
  return enviarEnTurno();
}
