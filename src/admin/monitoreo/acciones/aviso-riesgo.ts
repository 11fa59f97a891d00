import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { despacharAviso } from '../../comun/datos/avisos-circulares';
import type { AlumnoEnRiesgo } from '../../comun/datos/monitoreo';
import { campoDelMensaje, leerMensaje } from './mensaje';

/** Tells them one by one, until nobody answers any more. Gives for how many it went well. */
async function enviarATodos(alumnos: AlumnoEnRiesgo[], mensaje: string): Promise<number> {
  const avance = document.createElement('p');
  const terminar = mostrarEspera('Despachando alerta...', avance);
  let avisados = 0;
  try {
    for (const [lugar, { matricula }] of alumnos.entries()) {
      avance.textContent = `${lugar + 1} de ${alumnos.length}`;
      const { aceptada } = await despacharAviso({
        rolDestino: 'TUTOR',
        idDestino: matricula,
        tipo: 'EWS_ALERTA_RIESGO',
        titulo: 'Aviso de seguimiento escolar',
        mensaje,
        prioridad: 'high',
        enviarWhatsApp: true,
      });
      if (aceptada) avisados++;
    }
  } catch (error) {
    console.warn('[Monitoreo] Aviso a tutores interrumpido:', error);
  }
  terminar();
  return avisados;
}

/** Sends one message to the guardians of each of these students. */
export async function notificarTutoresDe(alumnos: AlumnoEnRiesgo[]): Promise<void> {
  const { valor: mensaje } = await abrirDialogo({
    titulo: 'Notificar a tutores de esta lista',
    contenido: campoDelMensaje,
    confirmar: 'Despachar alerta masiva',
    cancelar: 'Cancelar',
    alConfirmar: leerMensaje,
  });
  if (!mensaje) return;
  const avisados = await enviarATodos(alumnos, mensaje);
  await abrirDialogo({
    icono: avisados === alumnos.length ? 'success' : 'warning',
    titulo: avisados ? '¡Alerta despachada!' : 'No se pudo enviar la alerta.',
    texto: `Se avisó a los tutores de ${avisados} de ${alumnos.length} alumnos.`,
  });
}
