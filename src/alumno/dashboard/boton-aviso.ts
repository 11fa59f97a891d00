import { botonPorId, escribir, mostrar } from '../../runtime/elementos';
import { claseDeAhora, type Tablero } from './estado';

/** Shows the button that calls the teacher, once the school has said that the roll call hasn't begun. */
export function mostrarBotonDeAviso(tablero: Tablero, ahora: Date): void {
  const { aviso } = tablero;
  const { clase } = claseDeAhora(tablero, ahora);
  const enviando = aviso?.enviando !== undefined && aviso.enviando === clase?.id;
  const esta = botonPorId('btn-avisar-docente');
  mostrar(clase?.enVivo === true && clase.pase === 'PENDIENTE', esta.id);
  esta.disabled = aviso !== undefined;
  esta.ariaBusy = String(enviando);
  const enEspera = aviso?.faltan ? `Aviso enviado (${aviso.faltan}s)` : 'Avisar al docente';
  escribir('btn-avisar-docente-text', enviando ? 'Enviando...' : enEspera);
}
