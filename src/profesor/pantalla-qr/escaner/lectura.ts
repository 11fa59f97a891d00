// Marks students as present by the credentials that the camera reads, one after the other.
import { escribir, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { hoy } from '../../../runtime/formato/fecha';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { reanimar } from '../../../runtime/movimiento';
import type { CredencialLeida } from '../../../runtime/tipos/credencial';
import { alumnoDeCredencial } from '../../comun/credencial';
import { type Entrega, entregarMarcas } from '../../comun/datos/pase-lista';
import { alumnosDe } from './alumnos';
import { type Lectura, mostrarTarjeta } from './tarjeta';

const PAUSA_MS = 850;

let ocupado = false;
let totalEscaneados = 0;

/** Marks the student of a text that the camera has read. Tells whether a mark was saved. */
export async function marcarCredencial(texto: string, idClase: string): Promise<boolean> {
  if (ocupado) return false;
  ocupado = true;
  try {
    const credencial = window.TesmorOffline?.QRDecoder.parse(texto);
    return credencial?.alumnoId ? await registrar(credencial, idClase) : false;
  } finally {
    setTimeout(() => {
      ocupado = false;
    }, PAUSA_MS);
  }
}

async function registrar(credencial: CredencialLeida, idClase: string): Promise<boolean> {
  reanimar(porId('narel-flash'), 'active');
  senalar('success');
  const lectura = identificar(credencial, idClase);
  mostrarTarjeta(lectura, 'Guardando...');
  const marca = { id_alumnado: lectura.id, estado: 'PRESENTE', observaciones: 'Escaneo QR Dinámico Docente' } as const;
  const entrega = await entregarMarcas({ id_horario_clase: idClase, fecha: hoy(), asistencias: [marca] });
  return mostrarResultado(lectura, entrega);
}

function identificar(credencial: CredencialLeida, idClase: string): Lectura {
  const { alumnoId } = credencial;
  const alumno = alumnoDeCredencial(alumnosDe(idClase), credencial);
  return {
    id: alumno?.id || alumnoId,
    nombre: alumno?.nombre || `Alumno (${alumnoId})`,
    matricula: alumno?.control || alumnoId,
    hora: formatearHoraCorta(enLaEscuela()),
  };
}

/** Counts a saved mark, or says why it was not saved. */
function mostrarResultado(lectura: Lectura, entrega: Entrega): boolean {
  if (entrega.fin === 'rechazo' || entrega.fin === 'ninguna parte') {
    const motivo = entrega.fin === 'rechazo' ? entrega.motivo : 'No se guardó';
    senalar('warning');
    mostrarTarjeta(lectura, motivo, 'is-bad');
    return false;
  }
  mostrarTarjeta(lectura, 'Presente', 'is-ok is-strong');
  window.TesmorBridge?.haptic('success');
  totalEscaneados += 1;
  escribir('scanner-contador', totalEscaneados);
  escribir('scanner-ultimo-alumno', `Último: ${lectura.nombre} (${lectura.hora})`);
  return true;
}

function senalar(tipo: 'success' | 'warning'): void {
  if (!porId('scanner-sonido', HTMLInputElement).checked) return;
  window.TesmorOffline?.Env.playAudioBeep(tipo);
  window.TesmorOffline?.Env.hapticFeedback(tipo);
}
