import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { conMotivo } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { recargar } from '../../runtime/listas/cargar-en';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { firmarIncidencia, type Incidencia } from '../comun/datos/incidencias';
import { diaDe } from './vista';

async function firmarConPulso(una: Incidencia): Promise<string> {
  try {
    const mensaje = await firmarIncidencia(una);
    window.TesmorBridge?.haptic('success');
    return mensaje;
  } catch (error) {
    window.TesmorBridge?.haptic('error');
    const queFallo = error instanceof SinRespuesta ? 'No se pudo asentar la firma' : 'Error al firmar';
    throw conMotivo(queFallo, error);
  }
}

/** Has the student sign a report. The question names it, as a signature can't be taken back. */
export const firmar = (una: Incidencia) =>
  preguntarYHacer({
    titulo: '¿Confirmar firma de enterado?',
    texto: `${una.tipo}, ${diaDe(una)}. Al firmar, confirmas que has leído el reporte del docente. Esta acción quedará registrada en tu expediente digital escolar.`,
    confirmar: 'Sí, firmar',
    hacer: () => firmarConPulso(una),
    hecho: (mensaje) => ({
      titulo: '¡Firma registrada!',
      texto: mensaje || 'Tu acuse de enterado ha sido guardado exitosamente.',
    }),
    alTerminar: () => recargar(porId('incidencias')),
  });
