import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import type { Aviso } from '../../runtime/datos/avisos';
import { marcarLeido } from '../comun/datos/avisos';
import { paginaDe } from '../comun/hijo-del-aviso';
import { escribirHace } from './hace';

const TONOS = new Map<string, TipoNotificacion>([
  ['ENTRADA', 'success'],
  ['RETARDO', 'warning'],
  ['FALTA', 'error'],
]);

const DURA_MS = 5000;
const VOLUMEN = 0.3;

async function sonar(): Promise<void> {
  try {
    const sonido = new Audio('/sounds/notification.mp3');
    sonido.volume = VOLUMEN;
    await sonido.play();
  } catch (error) {
    console.debug('[Avisos] El navegador no dejó sonar el aviso:', error);
  }
}

/** Takes the notices off the page: the bell's panel, over which they lie, lists the same. */
export function quitarAnuncios(): void {
  for (const cruz of document.querySelectorAll<HTMLElement>('.tesmor-toast [aria-label="Cerrar aviso"]')) cruz.click();
}

/** Opens the page that says more of a notice, which counts as read then. */
function abrir(id: string, pagina: string): void {
  if (id) marcarLeido(id).catch((error) => console.warn('[Avisos] Sin marcar:', error));
  location.assign(pagina);
}

/** Shows what has just happened, and to whom, on whichever page the guardian is. */
export function anunciar(aviso: Aviso): void {
  const { id, titulo, mensaje, tipo, fecha, sobre } = aviso;
  const texto = [sobre, escribirHace(fecha), mensaje].filter(Boolean).join(' · ');
  const pagina = paginaDe(aviso);
  const accion = pagina ? { texto: 'Ver', hacer: () => abrir(id, pagina) } : undefined;
  mostrarNotificacion(titulo, TONOS.get(tipo), { texto, dura: DURA_MS, seCierra: true, accion });
  void sonar();
}
