import { mostrarNotificacion, type TipoNotificacion } from '../../runtime/avisos/notificacion';
import type { Aviso } from '../../runtime/datos/avisos';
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

/** Says what has just happened, on whichever page the guardian is. */
export function anunciar({ titulo, mensaje, tipo, fecha }: Pick<Aviso, 'titulo' | 'mensaje' | 'tipo' | 'fecha'>): void {
  const texto = [escribirHace(fecha), mensaje].filter(Boolean).join(' · ');
  mostrarNotificacion(titulo, TONOS.get(tipo), { texto, dura: DURA_MS, seCierra: true });
  void sonar();
}
