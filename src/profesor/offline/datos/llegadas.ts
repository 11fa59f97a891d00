// Makes retries idempotent: looks whether the school has a capture whose answer was lost. It also tells whether marks
// are refused because their class is somebody else's by now.
import { esLista, idDe, listaDe, numero, type Registro, registroDe } from '../../../runtime/registro';
import { esLaMismaEntrada } from '../../comun/datos/agenda';
import { esLaMismaAnotacion, esReporte, peticionDeAnotar } from '../../comun/datos/bitacora';
import { idDeClase } from '../../comun/datos/clases';
import { direccionDeDetalle, esLaMismaJustificacion } from '../../comun/datos/detalle-alumno';
import { direccionDeIncidencias, esLaMismaIncidencia } from '../../comun/datos/incidencias';
import type { Capturas, Cola } from '../almacen/capturas';
import type { ColaQueSeDuplica } from './por-cola';

interface Llegada<C extends Cola> {
  /** Where the server lists such records. */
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
    direccion: ({ payload }) =>
      esReporte(payload) ? direccionDeIncidencias(idDe(payload.id_alumnado)) : peticionDeAnotar(payload).direccion,
    es: ({ payload, timestamp }, fila) =>
      (esReporte(payload) ? esLaMismaIncidencia : esLaMismaAnotacion)(
        payload,
        numero(payload, 'timestamp_captura') ?? timestamp,
        fila,
      ),
  },
} satisfies { [C in ColaQueSeDuplica]: Llegada<C> };

/** Gives what the server has at an address, if it says so. */
type Preguntar = (direccion: string) => Promise<unknown>;

/** Tells whether the class of these marks is no longer among the teacher's of that day. */
export async function yaNoEsSuya(
  { id_horario_clase, fecha }: Capturas['asistencia'],
  preguntar: Preguntar,
): Promise<boolean> {
  const clases = await preguntar(`/api/profesor-asistencia/clases-del-dia?fecha=${encodeURIComponent(fecha)}`);
  return esLista(clases) && !clases.some((clase) => idDeClase(clase) === idDe(id_horario_clase));
}

/**
 * Tells whether the server has a capture. Of two notes "Sin tarea" for Luis the first has arrived, and the second has 1
 * in `iguales`: it is there, too, if the server lists two.
 */
export async function estaEnElServicio<C extends Cola>(
  cola: C,
  captura: Capturas[C],
  preguntar: Preguntar,
): Promise<boolean> {
  const llegada = LLEGADAS[cola];
  if (!llegada) return false;
  const data = await preguntar(llegada.direccion(captura));
  const filas = llegada.leer ? llegada.leer(registroDe(data)) : data;
  const suyas = listaDe(filas, (fila) => llegada.es(captura, fila)).filter(Boolean);
  return suyas.length > (captura.iguales ?? 0);
}
