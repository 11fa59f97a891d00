import Fastify, { type FastifyReply, type FastifyRequest } from 'fastify';
import { type Camino, DIRECCIONES, type Metodo, type Parametro } from './direcciones';
import { servirPaginas } from './paginas';
import { Rechazo } from './respuestas';

/** Whose sign-in it is. Each portal has accounts, cookies and tokens of its own. */
export type Portal = 'personal' | 'profesor' | 'alumno' | 'tutor';

/** The signed-in person. */
export interface Quien {
  portal: Portal;
  /** `Id_Usuario`, `Id_Profesor`, `Id_Alumnado` or the guardian's `Id`. */
  id: string;
  nombre: string;
  /** `1` to `9`; teachers have `4`, students and guardians none. */
  idRol?: string;
}

type Permitido = Portal | `personal:${string}`;
/** Who may call an address: everybody, or the portals named. `personal:clave` asks for that permission too. */
export type Acceso = 'publico' | Permitido | readonly Permitido[];

export interface Peticion<C extends string, A extends Acceso> {
  params: Record<Parametro<C>, string>;
  consulta: Record<string, string | undefined>;
  cuerpo: Record<string, unknown>;
  quien: A extends 'publico' ? Quien | undefined : Quien;
  peticion: FastifyRequest;
  respuesta: FastifyReply;
}

type Ruta = <M extends Metodo, C extends Camino<M>, const A extends Acceso>(
  metodo: M,
  camino: C,
  acceso: A,
  responder: (peticion: Peticion<C, A>) => unknown,
) => void;

/** What an area of the service has at hand. There is one for each school. */
export interface Escuela {
  ruta: Ruta;
}

/** Answers the addresses of one area of the service. */
export type Area = (escuela: Escuela) => void;

const AREAS: Area[] = [];

type Responder = (peticion: Peticion<string, Acceso>) => unknown;

/** What the areas answer in one school, by method and path. */
function abrirEscuela() {
  const rutas = new Map<string, { acceso: Acceso; responder: Responder }>();
  const ruta: Ruta = (metodo, camino, acceso, responder) => {
    const direccion = `${metodo} ${camino}`;
    if (rutas.has(direccion)) throw new Error(`${direccion} is answered twice`);
    rutas.set(direccion, { acceso, responder: responder as Responder });
  };
  for (const area of AREAS) area({ ruta });
  return rutas;
}

export async function crearServidor() {
  const servidor = Fastify({ forceCloseConnections: true, bodyLimit: 32 * 2 ** 20 });

  // Several screens announce JSON and send nothing.
  servidor.removeContentTypeParser('application/json');
  servidor.addContentTypeParser('application/json', { parseAs: 'string' }, (_, texto, listo) => {
    try {
      listo(null, texto ? JSON.parse(String(texto)) : {});
    } catch {
      listo(new Rechazo('DATOS_INVALIDOS', 'La solicitud no se pudo leer.'));
    }
  });

  servidor.setErrorHandler((error, peticion, respuesta) => {
    if (error instanceof Rechazo) {
      const { estado, codigo, message, extras } = error;
      return respuesta.code(estado).send({ success: false, message, error: codigo, ...extras });
    }
    console.error(`${peticion.method} ${peticion.url}`, error);
    return respuesta
      .code(500)
      .send({ success: false, message: 'Ocurrió un error interno del servidor.', error: 'ERROR_INTERNO' });
  });

  const rutas = abrirEscuela();
  for (const direccion of DIRECCIONES) {
    const [method = '', url = ''] = direccion.split(' ');
    servidor.route({
      method,
      url,
      handler: (peticion, respuesta) => {
        respuesta.header('Cache-Control', 'no-store');
        const encontrada = rutas.get(direccion);
        if (!encontrada)
          throw new Rechazo('NO_DISPONIBLE', 'Esta función aún no está disponible en el servidor local.');
        return encontrada.responder({
          params: peticion.params as Record<string, string>,
          consulta: peticion.query as Record<string, string>,
          cuerpo: (peticion.body ?? {}) as Record<string, unknown>,
          quien: undefined,
          peticion,
          respuesta,
        });
      },
    });
  }

  await servirPaginas(servidor);
  return servidor;
}
