import type { LecturaNdef, RegistroNdef } from '../plataforma/navegador';
import type { EtiquetaNfc } from '../plataforma/telefono';
import { primero } from '../registro';

/** Whether the phone's owner was verified. A flag that says no counts; only a missing one leaves it to the next. */
export const verificado = ({ biometricVerified, bioVerified, bio }: EtiquetaNfc) =>
  Boolean(biometricVerified ?? bioVerified ?? bio);

/** Reads a card or a student's phone from the browser's own reader, with the names that every reader looks for. */
export function leerEtiqueta({ serialNumber, message }: LecturaNdef): EtiquetaNfc {
  const etiqueta: EtiquetaNfc = { uid: serialNumber, tech: 'WEB_NDEF' };
  const [registro] = message.records;
  if (!registro) return etiqueta;
  try {
    const texto = decodificar(registro);
    etiqueta.raw = texto;
    return { ...etiqueta, ...interpretar(texto.trim()) };
  } catch (error) {
    console.warn('[TesmorBridge] Error decodificando registro Web NFC:', error);
    return etiqueta;
  }
}

const decodificar = ({ data, encoding = 'utf-8' }: RegistroNdef) => new TextDecoder(encoding).decode(data);

function interpretar(texto: string): EtiquetaNfc {
  if (!/^(\{.*\}|\[.*\])$/s.test(texto)) return { alumnoId: texto, matricula: texto };
  const datos: EtiquetaNfc = { ...JSON.parse(texto) };
  const bio = verificado(datos);
  const identidad = {
    alumnoId: primero(datos, 'id', 'alumnoId', 'id_alumnado', 'Id_Alumnado', 'matricula', 'nroControl'),
    matricula: primero(datos, 'matricula', 'nroControl', 'Nro_de_Control', 'm'),
    nombre: primero(datos, 'nombre', 'fullName', 'Nombre_Completo', 'n'),
  };
  const conocidos = Object.entries(identidad).filter(([, valor]) => valor);
  return {
    ...datos,
    ...Object.fromEntries(conocidos),
    curp: primero(datos, 'curp', 'CURP') ?? '',
    bio,
    biometricVerified: bio,
    bioVerified: bio,
  };
}
