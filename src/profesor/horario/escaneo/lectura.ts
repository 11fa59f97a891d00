import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { leerImagen } from '../../comun/datos/cambios-de-horario';
import { avisarFallo } from '../avisos';
import { iaHorarioState, lecturaDe } from './estado';

/** Has the picture read. Another one that was chosen meanwhile is none of this answer's business. */
export async function analizarHorarioConIA(): Promise<void> {
  const { imagen } = iaHorarioState;
  if (!imagen) {
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Falta imagen',
      texto: 'Por favor sube una imagen de tu horario antes de analizar.',
    });
    return;
  }
  const leyendo = new AbortController();
  iaHorarioState.leyendo = leyendo;
  try {
    const leido = await leerImagen(imagen.imagenBase64, leyendo.signal);
    if (leyendo.signal.aborted) return;
    if (leido.clases.length) iaHorarioState.lectura = lecturaDe(leido);
    else
      void abrirDialogo({
        icono: 'info',
        titulo: 'Sin clases detectadas',
        texto:
          'No se encontraron bloques de clases legibles en la imagen. Intenta con una toma más cercana o mejor iluminada.',
      });
  } catch (error) {
    if (leyendo.signal.aborted) return;
    avisarFallo(error, {
      titulo: 'No se pudo leer el horario',
      siCalla: { titulo: 'Error de conexión', texto: 'Ocurrió un error al comunicarse con el servidor.' },
    });
  } finally {
    if (iaHorarioState.leyendo === leyendo) delete iaHorarioState.leyendo;
  }
}
