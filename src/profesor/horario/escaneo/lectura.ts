import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { leerImagen } from '../../comun/datos/cambios-de-horario';
import { avisarFallo } from '../avisos';
import { estadoDelEscaneo, lecturaDe } from './estado';

/** Has the service read the picture. The answer is dropped if another picture was chosen meanwhile. */
export async function leerImagenElegida(): Promise<void> {
  const { imagen } = estadoDelEscaneo;
  if (!imagen) {
    await abrirDialogo({
      icono: 'warning',
      titulo: 'Falta imagen',
      texto: 'Por favor sube una imagen de tu horario antes de analizar.',
    });
    return;
  }
  const leyendo = new AbortController();
  estadoDelEscaneo.leyendo = leyendo;
  try {
    const leido = await leerImagen(imagen.imagenBase64, leyendo.signal);
    if (leyendo.signal.aborted) return;
    if (leido.clases.length) estadoDelEscaneo.lectura = lecturaDe(leido);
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
    if (estadoDelEscaneo.leyendo === leyendo) delete estadoDelEscaneo.leyendo;
  }
}
