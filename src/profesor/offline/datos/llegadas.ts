// How to see that a capture is at the service already, though its answer was lost. Fetched only where that may be so.
import { idDe, listaDe, type Registro, registroDe } from '../../../runtime/registro';
import { esLaMismaEntrada } from '../../comun/datos/agenda';
import { esLaMismaAnotacion, peticionDeAnotar } from '../../comun/datos/bitacora';
import { direccionDeDetalle, esLaMismaJustificacion } from '../../comun/datos/detalle-alumno';
import type { Capturas, Cola } from '../almacen/capturas';

interface Llegada<C extends Cola> {
  /** Where the service lists such records. */
  direccion(captura: Capturas[C]): string;
  leer?(data: Registro): unknown;
  es(captura: Capturas[C], fila: Registro): boolean;
}

const LLEGADAS: { [C in Cola]?: Llegada<C> } = {
  agenda: {
    direccion: () => '/api/profesor-agenda',
    es: ({ tipo_accion, payload }, fila) => tipo_accion === 'CREAR' && esLaMismaEntrada(payload, fila),
  },
  justificaciones: {
    direccion: ({ payload }) => direccionDeDetalle(idDe(payload.id_alumnado)),
    leer: ({ justificaciones }) => justificaciones,
    es: ({ payload }, fila) => esLaMismaJustificacion(payload, fila),
  },
  bitacora: {
    direccion: ({ payload }) => peticionDeAnotar(payload).direccion,
    es: ({ payload, timestamp }, fila) => esLaMismaAnotacion(payload, timestamp, fila),
  },
};

/** `preguntar` gives what the service has at an address, if it says so. */
export async function estaEnElServicio<C extends Cola>(
  cola: C,
  captura: Capturas[C],
  preguntar: (direccion: string) => Promise<unknown>,
): Promise<boolean> {
  const llegada = LLEGADAS[cola];
  if (!llegada) return false;
  const data = await preguntar(llegada.direccion(captura));
  const filas = llegada.leer ? llegada.leer(registroDe(data)) : data;
  const suyas = listaDe(filas, (fila) => llegada.es(captura, fila)).filter(Boolean);
  return suyas.length > (captura.iguales ?? 0);
}
