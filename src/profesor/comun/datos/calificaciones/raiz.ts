// The gradebook's address at the server, and how its records are saved and deleted.
import { SinRespuesta } from '../../../../runtime/peticiones/contestacion';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, type Registro } from '../../../../runtime/registro';
import { type crearUnaVez, guardarUnaVez } from '../../../../runtime/una-vez/crear';

export const CALIFICACIONES = '/api/calificaciones';

/** After this time without an answer the device stores what was to be saved. */
export const PLAZO_MS = 12_000;

interface Fallos {
  siSeNiega: string;
  sinRespuesta?: string;
}

/** Gives the server's message: `guardarUnaVez` takes nothing at all for a record that isn't there. */
async function escribir(
  direccion: string,
  envio: { metodo: 'POST' | 'PUT' | 'DELETE'; cuerpo?: object },
  { siSeNiega, sinRespuesta = 'Error de conexión' }: Fallos,
): Promise<string> {
  try {
    return await pedir(`${CALIFICACIONES}/${direccion}`, { ...envio, siSeNiega });
  } catch (error) {
    throw error instanceof SinRespuesta ? new Error(sinRespuesta, { cause: error }) : error;
  }
}

type Coleccion = 'actividades' | 'criterios' | 'tipos-actividad';

/** The records of its kind that the page knows, and how to ask for those that hold the same. */
type Parecidos = Required<Pick<Parameters<typeof crearUnaVez>[0], 'antes' | 'iguales'>>;

/** Changes the record with this id, or creates one without an id. Idempotent: a retry creates no second record. */
export const guardarEn = (
  coleccion: Coleccion,
  id: string | undefined,
  cuerpo: Registro,
  fallos: Fallos,
  parecidos: Parecidos,
) =>
  guardarUnaVez(id, {
    // Other classes have activities of the same name.
    que: [coleccion, cuerpo.nombre, cuerpo.idPeriodo, cuerpo.idMateria, cuerpo.idGrado, cuerpo.idGrupo],
    ...parecidos,
    hacer: (hecho) =>
      hecho
        ? escribir(`${coleccion}/${hecho}`, { metodo: 'PUT', cuerpo }, fallos)
        : escribir(coleccion, { metodo: 'POST', cuerpo }, fallos),
  });

export const eliminarDe = (coleccion: Coleccion, id: string | number, siSeNiega: string) =>
  escribir(`${coleccion}/${id}`, { metodo: 'DELETE' }, { siSeNiega });

export const lista =
  <Dato>(leer: (crudo: Registro) => Dato) =>
  ({ data }: Registro): Dato[] =>
    listaDe(data, leer);
