import type { Tono } from '../../runtime/insignia';

/** Meaning of the words in which the server writes how a student's day went. */
export interface Estado {
  /** Text of the badge; the server's own words unless given. */
  texto?: string;
  tono?: Tono;
  /** Figure that counts the day. */
  cuenta?: 'asistieron' | 'retrasos' | 'faltas';
  /** Box that is ticked, of the row's two. */
  casilla?: 'asistio' | 'falto';
  /** Colour of the badge in the details. */
  fondo?: Tono;
  /** Keeps the badge from naming how the day was verified. */
  sinMetodo?: true;
}

const ASISTIO: Estado = { texto: 'Asistió', tono: 'ok', cuenta: 'asistieron', casilla: 'asistio', fondo: 'ok' };
const ENTRADA: Estado = { texto: 'Entrada', tono: 'info', cuenta: 'asistieron', casilla: 'asistio', fondo: 'ok' };
const RETARDO: Estado = { texto: 'Retardo', tono: 'warn', cuenta: 'retrasos', casilla: 'asistio', fondo: 'warn' };
const FALTA: Estado = {
  texto: 'Faltó',
  tono: 'bad',
  cuenta: 'faltas',
  casilla: 'falto',
  fondo: 'bad',
  sinMetodo: true,
};

/** States that must be written exactly so. */
const EXACTOS = new Map<string, Estado>([
  ['Asistió', ASISTIO],
  ['Entró', ENTRADA],
  ['Entró con retraso', { ...RETARDO, casilla: undefined }],
  ['Faltó', FALTA],
]);

const ESTADOS = new Map<string, Estado>([
  ['', { texto: 'Sin registro', sinMetodo: true }],
  ['ASISTENCIA', ASISTIO],
  ['PRESENTE', { ...ASISTIO, fondo: undefined }],
  ['ASISTIÓ', { casilla: 'asistio' }],
  ['ASISTIO', { casilla: 'asistio' }],
  ['ENTRADA', ENTRADA],
  ['ENTRÓ', { ...ENTRADA, cuenta: undefined, fondo: undefined }],
  ['ENTRO', { ...ENTRADA, cuenta: undefined, fondo: undefined }],
  ['RETARDO', RETARDO],
  ['RETRASO', { ...RETARDO, fondo: undefined }],
  ['FALTA', FALTA],
  ['FALTÓ', { casilla: 'falto' }],
  ['FALTO', { casilla: 'falto' }],
  ['NO ASISTIÓ', { casilla: 'falto' }],
  ['NO ASISTIO', { casilla: 'falto' }],
  ['JUSTIFICADO', { texto: 'Justificado', sinMetodo: true }],
]);

export const leerEstado = (escrito: string): Estado =>
  EXACTOS.get(escrito) ?? ESTADOS.get(escrito.trim().toUpperCase()) ?? {};

interface Metodo {
  /** Word in the badge. */
  etiqueta?: string;
  /** Tooltip of the badge. */
  titulo: string;
  detalle: string;
}

/** Methods by a word of the server's text. The first that occurs decides: a manual QR entry is one by QR. */
const METODOS: [clave: RegExp, etiqueta: string, titulo: string, detalle: string][] = [
  [/HUELLA/, 'Huella', 'Ingreso verificado por huella digital', 'Huella Digital (Biométrico)'],
  [/QR/, 'QR', 'Ingreso registrado por Kiosco / QR', 'Código QR (Kiosco / Móvil)'],
  [/BLE|BLUETOOTH/, 'BLE', 'Radar de presencia Bluetooth en aula', 'Bluetooth LE (Radar en Aula)'],
  [/NFC/, 'NFC', 'Pase de lista por contacto telefónico NFC', 'Contacto NFC (Móvil / Credencial)'],
  [/BARRA/, 'Barras', 'Ingreso registrado por código de barras', 'Código de Barras'],
  [/MANUAL/, 'Manual', 'Registro manual por Administrador', 'Manual (Administrador)'],
  [/DOCENTE/, 'Docente', 'Pase de lista por docente en aula', 'Docente en Aula'],
];

export function leerMetodo(escrito: string): Metodo {
  const metodo = escrito.trim().toUpperCase();
  const [, etiqueta, titulo, detalle] = METODOS.find(([clave]) => clave.test(metodo)) ?? [];
  return { etiqueta, titulo: titulo ?? 'Registro de asistencia', detalle: detalle ?? (metodo || 'No especificado') };
}
