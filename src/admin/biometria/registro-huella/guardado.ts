import { aLoSumo } from '../../../runtime/a-lo-sumo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { registrarHuella } from '../../comun/datos/huellas';
import { anotar, mostrarMensaje } from './bitacora';
import type { Captura } from './captura';
import { motivoDe, negoLaSesion } from './negativas';
import { sdk } from './sdk';

const ESPERA_DE_LA_PLANTILLA_MS = 1000;

/** Waits for the Windows app's template, which may come a moment after the last sample. */
async function recibirPlantilla(): Promise<string | undefined> {
  if (sdk.isNative && !sdk.lastEnrolledTemplate)
    await aLoSumo(
      ESPERA_DE_LA_PLANTILLA_MS,
      new Promise((llegar) => {
        sdk.onEnrollmentComplete = llegar;
      }),
    );
  return sdk.lastEnrolledTemplate;
}

/** Makes one fingerprint of the samples. Tells whether the school has it now. */
export async function guardarCaptura({ idAlumno, numero, muestras }: Captura): Promise<boolean> {
  mostrarMensaje('Procesando template de huella...');
  anotar('Creando template FMD a partir de las muestras...');
  const plantilla = await recibirPlantilla();
  sdk.stopCapture();
  try {
    const huella = plantilla || muestras.at(-1) || btoa(muestras.join(''));
    const bytes = await registrarHuella(idAlumno, numero, huella);
    anotar(`Huella ${numero} registrada exitosamente (${bytes} bytes)`, 'success');
    mostrarNotificacion(`¡Huella ${numero} registrada correctamente!`, 'success');
    return true;
  } catch (error) {
    const motivo = negoLaSesion(error)
      ? 'Sesión expirada o no autorizada. Por favor reingrese al sistema.'
      : motivoDe(error, 'Error del servidor');
    mostrarMensaje(`Error al guardar la huella: ${motivo}`, 'error');
    anotar(`Error al guardar: ${motivo}`, 'error');
    return false;
  }
}
