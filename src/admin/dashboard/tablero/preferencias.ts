import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { leerRegistro } from '../../../runtime/registro';
import { guardarPreferencias, leerPreferencias, type Preferencias, pedirPreferencias } from '../../comun/datos/tablero';

const COPIA = 'tesmor_dash_prefs';

/** What somebody changes, made of the board as it is. */
type Cambio = (antes: Preferencias) => Partial<Preferencias>;

export let currentUserPreferences: Preferencias = leerPreferencias({});

/** The server's record has not been read yet: what changes meanwhile is made on it as soon as it has. */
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
    localStorage.setItem(COPIA, JSON.stringify(currentUserPreferences));
  } catch (error) {
    console.warn('[DashboardPrefs] Sin copia en el dispositivo:', error);
  }
}

async function leerDelServidor() {
  const suyas = await pedirPreferencias();
  if (suyas) currentUserPreferences = pendientes.reduce(cambiar, suyas);
  sinLeer = false;
  escribirCopia();
}

/** Reads the person's board; where the server doesn't give it, the one that this device had last. */
export async function loadUserDashboardPreferences(): Promise<void> {
  currentUserPreferences = leerCopia();
  await leerDelServidor().catch((error) => console.warn('[DashboardPrefs] Sin el tablero del servidor:', error));
}

async function enviar() {
  try {
    if (sinLeer) await leerDelServidor();
    await guardarPreferencias(currentUserPreferences);
  } catch (error) {
    console.warn('[DashboardPrefs] No se guardó el tablero:', error);
    mostrarNotificacion('No se pudo guardar tu tablero', 'warning', {
      texto: 'El cambio queda solo en este dispositivo.',
    });
  }
}

let enCamino: Promise<void> | undefined;
let siguiente: Promise<void> | undefined;

/** Saves go one at a time. Who changes something meanwhile waits for the next one, which carries all that changed. */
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
export function saveUserDashboardPreferences(cambio: Cambio): Promise<void> {
  currentUserPreferences = cambiar(currentUserPreferences, cambio);
  if (sinLeer) pendientes.push(cambio);
  escribirCopia();
  return enviarEnTurno();
}
