import type { EntornoEscritorio, MensajeAlEscritorio } from '../escritorio';
import { anotarLlamadas, type Llamada } from './llamadas';

export interface OpcionesEscritorio {
  entorno?: EntornoEscritorio;
  /** Messages of the app when a page sends this `accion`, in place of the usual ones. An empty list is silence. */
  respuestas?: Partial<Record<MensajeAlEscritorio['accion'], object[]>>;
}

export interface EscritorioSimulado {
  /** Messages of the page to the app: `{ operacion: 'BIO_START_CAPTURE', datos }`. */
  llamadas: Llamada[];
  /** The shell sends this message to the page, as an object or as its JSON text. */
  decir(mensaje: object | string): void;
}

const LECTOR_LISTO = [
  { accion: 'BIO_CHECK_RESULT', conectado: true, mensaje: 'Lector de huella conectado' },
  { tipo: 'BIO_DEVICE_STATUS', deviceConnected: true, readerName: 'Lector simulado', serialNumber: '0001' },
];

const MUESTRA = { tipo: 'BIO_SAMPLE_ACQUIRED', sampleBase64: btoa('muestra'), quality: 'excellent' };
const HUELLA = [...Array(4).fill(MUESTRA), { tipo: 'BIO_ENROLLMENT_COMPLETE', templateBase64: btoa('plantilla') }];

/** Puts a Windows shell with a fingerprint reader on the page. Must run before the page's own scripts. */
export function simularEscritorio({ entorno, respuestas = {} }: OpcionesEscritorio = {}) {
  const { llamadas, anotar } = anotarLlamadas();
  const oyentes = new Set<(evento: { data: unknown }) => void>();
  const conocidas: Record<string, object[]> = {
    BIO_CHECK_DEVICE: LECTOR_LISTO,
    BIO_START_CAPTURE: HUELLA,
    ...respuestas,
  };

  const decir = (mensaje: object | string) => {
    for (const oyente of [...oyentes]) oyente({ data: mensaje });
  };

  const webview = {
    postMessage(mensaje: object) {
      const { accion, ...datos } = mensaje as { accion: string };
      anotar({ operacion: accion, datos });
      for (const respuesta of conocidas[accion] ?? []) setTimeout(() => decir(respuesta));
    },
    addEventListener: (_: 'message', oyente: (evento: { data: unknown }) => void) => oyentes.add(oyente),
    removeEventListener: (_: 'message', oyente: (evento: { data: unknown }) => void) => oyentes.delete(oyente),
  };

  globalThis.chrome = { ...globalThis.chrome, webview };
  if (entorno) globalThis.__TESMOR_DESKTOP_ENV__ = entorno;
  const simulado: EscritorioSimulado = { llamadas, decir };
  window.escritorioSimulado = simulado;
  return simulado;
}

declare global {
  interface Window {
    escritorioSimulado?: EscritorioSimulado;
  }
}
