// The gradebook's address at the server, and how its records are saved and deleted.
import { SinRespuesta } from '../../../../runtime/peticiones/contestacion';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, type Registro } from '../../../../runtime/registro';

export const CALIFICACIONES = '/api/calificaciones';

/** After this time without an answer the device stores what was to be saved. */
export const PLAZO_MS = 12_000;

/** The texts for a teacher whose record could not be written. */
interface Fallos {
  siSeNiega: string;
  sinRespuesta?: string;
}

async function escribir(
  direccion: string,
  envio: { metodo: 'POST' | 'PUT' | 'DELETE'; cuerpo?: object },
  { siSeNiega, sinRespuesta = 'Error de conexión' }: Fallos,
): Promise<void> {
  try {
    await pedir(`${CALIFICACIONES}/${direccion}`, { ...envio, siSeNiega });
  } catch (error) {
    throw error instanceof SinRespuesta ? new Error(sinRespuesta, { cause: error }) : error;
  }
}

type Coleccion = 'actividades' | 'criterios' | 'tipos-actividad';

/** Changes the record with this id, or creates one without an id. */
export const guardarEn = (coleccion: Coleccion, id: string | number | undefined, cuerpo: object, fallos: Fallos) =>
  id === undefined
    ? escribir(coleccion, { metodo: 'POST', cuerpo }, fallos)
    : escribir(`${coleccion}/${id}`, { metodo: 'PUT', cuerpo }, fallos);

export const eliminarDe = (coleccion: Coleccion, id: string | number, siSeNiega: string) =>
  escribir(`${coleccion}/${id}`, { metodo: 'DELETE' }, { siSeNiega });

export const lista =
  <Dato>(leer: (crudo: Registro) => Dato) =>
  ({ data }: Registro): Dato[] =>
    listaDe(data, leer);
