// Makes changes idempotent: a request with the `Idempotency-Key` of an earlier one gets that one's answer. Browsers
// repeat by themselves a request whose connection broke, and pages one that got no answer.
import { createHash } from 'node:crypto';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { tokenDe } from './acceso/identidad';
import type { Servicio } from './area';

interface Contestacion {
  estado: number;
  cabeceras: ReturnType<FastifyReply['getHeaders']>;
  contenido: unknown;
}

/** Size of the cache: nobody repeats a change after so many others. */
const CABEN = 500;

/** Tells who asks, through all their sessions; without a person, the session or the browser. */
function quienPide({ sesiones, velmar }: Servicio, peticion: FastifyRequest) {
  const token = tokenDe(peticion) ?? '';
  const { escuela, cuenta } = sesiones.leer(token) ?? {};
  if (cuenta) return [escuela, cuenta];
  return velmar.leer(token)?.perfil.idUsuario ?? (token || peticion.cookies.local_navegador);
}

/** Leaves out when a request was sent: a retry has another time, and asks for the same. */
const sinHoraDeEnvio = (campo: string, valor: unknown) => (campo === 'timestamp_envio' ? undefined : valor);

/**
 * The cache's key: the `Idempotency-Key` and all that is asked for, as two changes may share the former by mistake.
 */
function nombrar(servicio: Servicio, peticion: FastifyRequest): string | undefined {
  const { headers, method, url, body } = peticion;
  const clave = headers['idempotency-key'];
  if (!clave) return undefined;
  const pedido = JSON.stringify([clave, quienPide(servicio, peticion), method, url, body], sinHoraDeEnvio);
  return createHash('sha256').update(pedido).digest('base64');
}

/**
 * Gives a function that finds the answer to an earlier request for the same change. It waits where that one is still
 * being answered.
 */
export function recordarCambios(servidor: FastifyInstance, servicio: Servicio) {
  /** A change that was refused leaves no answer: it may be tried again. */
  const contestaciones = new Map<string, Promise<Contestacion | undefined>>();
  const alContestar = new WeakMap<FastifyRequest, (contestacion: Contestacion) => void>();

  servidor.addHook('onSend', async (peticion, respuesta, contenido) => {
    alContestar.get(peticion)?.({ estado: respuesta.statusCode, cabeceras: respuesta.getHeaders(), contenido });
  });

  function empezar(nombre: string, peticion: FastifyRequest) {
    const [primera] = contestaciones.keys();
    if (primera && contestaciones.size === CABEN) contestaciones.delete(primera);
    const contestacion = new Promise<Contestacion | undefined>((recordar) => {
      alContestar.set(peticion, (dicha) => {
        const seHizo = dicha.estado < 400;
        if (!seHizo) contestaciones.delete(nombre);
        recordar(seHizo ? dicha : undefined);
      });
    });
    contestaciones.set(nombre, contestacion);
  }

  return async (peticion: FastifyRequest): Promise<Contestacion | undefined> => {
    const nombre = nombrar(servicio, peticion);
    if (!nombre) return undefined;
    while (contestaciones.has(nombre)) {
      const contestacion = await contestaciones.get(nombre);
      if (contestacion) return contestacion;
    }
    empezar(nombre, peticion);
    return undefined;
  };
}
