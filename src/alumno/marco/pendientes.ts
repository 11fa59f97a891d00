import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { sincronizarContactoPendiente } from '../comun/contacto-pendiente';
import { type Envio, syncOfflineAttendanceQueue } from '../comun/envio-registros';
import { enviarFotoPendiente, rechazada } from '../comun/foto';

const CADA_MS = 15_000;

async function enviarContacto(): Promise<void> {
  const motivo = await sincronizarContactoPendiente();
  if (motivo) await abrirDialogo({ icono: 'warning', titulo: 'Tus datos de contacto no se guardaron', texto: motivo });
}

async function enviarFoto(): Promise<void> {
  const motivo = await enviarFotoPendiente();
  if (motivo) await abrirDialogo(rechazada(motivo));
}

const avisados = new Set<string>();

/** A refused check-in is sent again and again; the student reads the reason once. */
async function explicarRechazos({ rechazados }: Envio): Promise<void> {
  for (const { pendiente, motivo } of rechazados) {
    const { id, tipoMovimiento, horaFormateada } = pendiente;
    if (avisados.has(id) || hayDialogoDelKit()) continue;
    avisados.add(id);
    await abrirDialogo({
      icono: 'warning',
      titulo: `Tu ${tipoMovimiento.toLowerCase()} de las ${horaFormateada} no fue aceptada`,
      texto: motivo,
    });
  }
}

async function enviarAsistencias(): Promise<Envio | undefined> {
  const envio = await syncOfflineAttendanceQueue();
  if (!envio) return undefined;
  document.dispatchEvent(new CustomEvent('tesmor:asistencias-enviadas', { detail: envio }));
  if (envio.entregados)
    mostrarNotificacion('¡Asistencias sincronizadas!', 'success', {
      texto: `Se sincronizaron ${envio.entregados} registro(s) pendientes con la escuela.`,
      dura: 4000,
    });
  return envio;
}

async function insistir(): Promise<void> {
  const envio = await enviarAsistencias();
  if (envio) await explicarRechazos(envio);
}

async function enviarPendientes(): Promise<void> {
  await sesionLista();
  const envio = await enviarAsistencias();
  await enviarContacto();
  await enviarFoto();
  if (envio) await explicarRechazos(envio);
}

/** Sends what the student did without a network, from whichever page they open next. */
export function vigilarPendientes(): void {
  void enviarPendientes();
  addEventListener('online', () => void enviarPendientes());
  // A network without internet, as schools have them, comes back without a word.
  setInterval(() => document.hidden || void insistir(), CADA_MS);
}
