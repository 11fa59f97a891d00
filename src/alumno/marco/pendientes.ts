import { abrirDialogoEnSuTurno } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { sincronizarContactoPendiente } from '../comun/contacto-pendiente';
import { type Envio, syncOfflineAttendanceQueue } from '../comun/envio-registros';
import { enviarFotoPendiente, rechazada } from '../comun/foto';

const CADA_MS = 15_000;

async function enviarContacto(): Promise<void> {
  const motivo = await sincronizarContactoPendiente();
  if (motivo)
    await abrirDialogoEnSuTurno({ icono: 'warning', titulo: 'Tus datos de contacto no se guardaron', texto: motivo });
}

async function enviarFoto(): Promise<void> {
  const motivo = await enviarFotoPendiente();
  if (motivo) await abrirDialogoEnSuTurno(rechazada(motivo));
}

const EXPLICADAS = 'tesmor_asistencias_explicadas';
const explicadas = () => sessionStorage.getItem(EXPLICADAS) ?? '';

let explicando = false;

/** A refused check-in is sent again and again, from every page; the student reads the reason once. */
async function explicarRechazos({ rechazados }: Envio): Promise<void> {
  if (explicando) return;
  explicando = true;
  for (const { pendiente, motivo } of rechazados) {
    const { id, tipoMovimiento, horaFormateada } = pendiente;
    if (explicadas().includes(id)) continue;
    await abrirDialogoEnSuTurno({
      icono: 'warning',
      titulo: `Tu ${tipoMovimiento.toLowerCase()} de las ${horaFormateada} no fue aceptada`,
      texto: motivo,
    });
    sessionStorage.setItem(EXPLICADAS, `${explicadas()} ${id}`);
  }
  explicando = false;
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
