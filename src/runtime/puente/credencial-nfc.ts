import { INSTITUCION_PREDETERMINADA } from '../ajustes';
import { type EtiquetaNfc, nfc } from '../plataforma/telefono';
import { texto } from '../registro';
import { CLAVE } from '../sesion/claves';
import { leerLocal } from '../sesion/local';
import { verificado } from './registro-nfc';

interface Resultado {
  success: boolean;
  reason?: string;
}

const NO_DISPONIBLE: Resultado = { success: false, reason: 'NFC HCE no disponible en este entorno' };

/** Has the phone answer readers as the student's contactless card. Takes the record in any of its spellings. */
export async function setStudentNfcEmulation(alumno: EtiquetaNfc): Promise<Resultado> {
  const credencial = {
    alumnoId: texto(alumno, 'alumnoId', 'id', 'Id_Alumnado'),
    matricula: texto(alumno, 'matricula', 'nroControl', 'Nro_de_Control', 'matricula_normalizada'),
    nombre: texto(alumno, 'nombre', 'fullName', 'Nombre_Completo'),
    tenantId: texto(alumno, 'tenantId') || leerLocal(CLAVE.institucion) || INSTITUCION_PREDETERMINADA,
    biometricVerified: verificado(alumno),
  };
  try {
    return (await nfc()?.setStudentEmulationData(credencial)) ?? NO_DISPONIBLE;
  } catch (error) {
    console.warn('[TesmorBridge] No se pudo configurar emulación HCE:', error);
    return NO_DISPONIBLE;
  }
}

export async function clearStudentNfcEmulation(): Promise<Resultado> {
  try {
    return (await nfc()?.clearStudentEmulationData()) ?? { success: true };
  } catch (error) {
    console.warn('[TesmorBridge] Error revocando emulación HCE:', error);
    return NO_DISPONIBLE;
  }
}
