// Reads a student's id out of a Bluetooth advertisement. Only that id tells our students' phones from other devices.
import { esRegistro, idDe, primero } from '../../runtime/registro';

/** A Bluetooth advertisement, from the phone app or from the browser. */
export interface Anuncio {
  /** Signal strength in dBm. */
  rssi?: number;
  nombre?: string;
  datos: ArrayBufferView[];
}

const PREFIJO = /^T[QW]_/;
const ID = /^[\w-]{4,30}$/;
const CLAVES = ['alumnoId', 'id', 'id_alumnado', 'matricula', 'nroControl', 'm', 'a'];

const RSSI_DESCONOCIDO = 127; // Bluetooth's value for an unknown signal
const SIN_RSSI = -999;

export const intensidad = ({ rssi }: Anuncio): number =>
  typeof rssi === 'number' && rssi !== RSSI_DESCONOCIDO ? rssi : SIN_RSSI;

/** Gives the id in an advertisement. A device name with our prefix decides alone, whatever the data says. */
export const idDeBaliza = ({ nombre, datos }: Anuncio): string =>
  nombre?.startsWith('TQ_') ? nombre.slice(3).trim() : (datos.map(leerBytes).find(Boolean) ?? '');

/** Gives the id in the bytes of an advertisement, or an empty text. */
function leerBytes({ buffer, byteOffset, byteLength }: ArrayBufferView): string {
  const bytes = new Uint8Array(buffer, byteOffset, byteLength);
  const conCabecera = bytes.length > 2 && bytes[0] === 0x54 && bytes[1] === 0x57;
  const texto = new TextDecoder().decode(conCabecera ? bytes.subarray(2) : bytes).trim();
  if (texto.startsWith('{') && texto.endsWith('}')) return idDeRegistro(texto);
  const id = texto.replace(PREFIJO, '').trim();
  return ID.test(id) ? id : '';
}

function idDeRegistro(texto: string): string {
  try {
    const registro: unknown = JSON.parse(texto);
    return esRegistro(registro) ? idDe(primero(registro, ...CLAVES)) : '';
  } catch (error) {
    console.warn('[TesmorBLE] Anuncio ilegible:', error);
    return '';
  }
}
