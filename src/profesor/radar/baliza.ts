// Whose phone an advertisement comes from. Nothing tells ours from others but an id that can be read in it.
import { esRegistro, idDe, primero } from '../../runtime/registro';

/** One Bluetooth advertisement, from either host. */
export interface Anuncio {
  /** Signal strength in dBm. */
  rssi?: number;
  nombre?: string;
  datos: ArrayBufferView[];
}

const PREFIJO = /^T[QW]_/;
const ID = /^[\w-]{4,30}$/;
const CLAVES = ['alumnoId', 'id', 'id_alumnado', 'matricula', 'nroControl', 'm', 'a'];

const RSSI_DESCONOCIDO = 127; // as Bluetooth writes it
const SIN_RSSI = -999;

export const intensidad = ({ rssi }: Anuncio): number =>
  typeof rssi === 'number' && rssi !== RSSI_DESCONOCIDO ? rssi : SIN_RSSI;

/** A name that begins as ours do decides alone. */
export const idDeBaliza = ({ nombre, datos }: Anuncio): string =>
  nombre?.startsWith('TQ_') ? nombre.slice(3).trim() : (datos.map(leerBytes).find(Boolean) ?? '');

/** The id that the bytes of an advertisement hold, or nothing. */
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
