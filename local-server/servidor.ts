import { finished } from 'node:stream/promises';
import galletas from '@fastify/cookie';
import Fastify, { type FastifyError, type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify';
import { Codigos } from './acceso/codigos';
import { Intentos } from './acceso/contrasenas';
import { duenaDe } from './acceso/cuentas';
import { tokenDe } from './acceso/identidad';
import { Llavero } from './acceso/llavero';
import { Tanteos } from './acceso/tanteos';
import type { Admite, Permitido, Peticion, Preguntar, QuienPuede, Ruta, Servicio } from './area';
import * as areas from './areas';
import { recordarCambios } from './cambios';
import { type Permiso, tienePermiso } from './modelo/permisos';
import type { Cuenta, Portal } from './modelo/tipos';
import { abrirALosArmazones } from './origenes';
import { servirPaginas } from './paginas/servir';
import { Rechazo } from './respuestas';
import type { Escuelas } from './semilla/escuelas';
import { anotando } from './tienda/auditoria';
import type { Tienda } from './tienda/tienda';

/** Who may change settings. An administrator in a colleague's place speaks as them, but for this. */
const AJUSTES: QuienPuede = 'personal:configuracion';

/** What the gate's two screens ask, from the first student of the morning to the last one of the afternoon. */
const DE_LA_PUERTA = ['POST /api/qr/validar-credencial-alumno', 'POST /api/qr/generar'];

interface Respuesta {
  quienPuede: QuienPuede;
  responder: (peticion: Peticion) => unknown;
}

/** Gives what the areas answer in one school, by method and path. */
export function abrirEscuela(servicio: Servicio, tienda: Tienda) {
  const rutas = new Map<string, Respuesta>();
  const ruta: Ruta = (metodo, camino, quienPuede, responder) => {
    const direccion = `${metodo} ${camino}`;
    if (rutas.has(direccion)) throw new Error(`${direccion} is answered twice`);
    rutas.set(direccion, { quienPuede, responder: responder as Respuesta['responder'] });
  };
  const preguntar: Preguntar = async (peticion, direccion, encargo) => {
    const respuesta = rutas.get(direccion);
    if (!respuesta) throw new Error(`Nobody answers ${direccion}`);
    return contestar(tienda, direccion, respuesta, { ...peticion, params: {}, consulta: {}, cuerpo: {}, ...encargo });
  };
  const admiteEn: Admite = (quien, direccion) => admite(rutas.get(direccion)?.quienPuede ?? [], quien);
  const { reloj, bandeja } = servicio;
  const codigos = new Codigos(tienda.escuela.id, reloj, bandeja);
  const llavero = new Llavero(tienda.escuela.name, reloj);
  const tanteos = new Tanteos(tienda);
  const intentos = new Intentos(reloj);
  for (const area of Object.values(areas))
    area({ ...servicio, ruta, preguntar, admite: admiteEn, tienda, codigos, llavero, tanteos, intentos });
  return rutas;
}

export function admite(quienPuede: QuienPuede, { portal, persona }: Cuenta): boolean {
  if (quienPuede === 'publico' || quienPuede === 'sesion') return true;
  const admitidos: readonly Permitido[] = typeof quienPuede === 'string' ? [quienPuede] : quienPuede;
  return admitidos.some((admitido) => {
    const [suyo, permiso] = admitido.split(':') as [Portal, Permiso?];
    return suyo === portal && (!permiso || (portal === 'personal' && tienePermiso(persona.Id_ROL, permiso)));
  });
}

function exigirAcceso(quien: Cuenta | undefined, quienPuede: QuienPuede) {
  if (quienPuede === 'publico') return;
  if (!quien) throw new Rechazo('SESION_INVALIDA', 'Tu sesión expiró. Inicia sesión nuevamente.');
  if (!admite(quienPuede, quien)) throw new Rechazo('SIN_PERMISO', 'No tienes permiso para realizar esta acción.');
}

/** Answers whoever asks, if they may, and notes what they have changed. */
const contestar = (tienda: Tienda, direccion: string, { quienPuede, responder }: Respuesta, peticion: Peticion) =>
  anotando(tienda, peticion.quien, direccion, () => {
    exigirAcceso(peticion.quien, quienPuede);
    return responder(peticion);
  });

/** Reads JSON, also where a screen announces it and sends nothing. */
function leerJson(servidor: FastifyInstance) {
  servidor.removeContentTypeParser('application/json');
  servidor.addContentTypeParser('application/json', { parseAs: 'string' }, (_, texto, listo) => {
    try {
      listo(null, texto ? JSON.parse(String(texto)) : {});
    } catch {
      listo(new Rechazo('DATOS_INVALIDOS', 'La solicitud no se pudo leer.'));
    }
  });
}

function explicarFallos(servidor: FastifyInstance, { errores }: Servicio) {
  servidor.setErrorHandler((error, peticion, respuesta) => {
    if (error instanceof Rechazo) {
      const { estado, codigo, message, extras } = error;
      return respuesta.code(estado).send({ success: false, message, error: codigo, ...extras });
    }
    const { statusCode = 500 } = error as Partial<FastifyError>;
    if (statusCode < 500)
      return respuesta
        .code(statusCode)
        .send({ success: false, message: 'La solicitud no se pudo leer.', error: 'DATOS_INVALIDOS' });
    const texto = `${peticion.method} ${peticion.url} ${error instanceof Error ? error.stack : error}`;
    errores.push(texto);
    console.error(texto);
    return respuesta
      .code(500)
      .send({ success: false, message: 'Ocurrió un error interno del servidor.', error: 'ERROR_INTERNO' });
  });
}

/** Tells the hour with every answer to a request, also with those that no area gives. */
function darLaHora(servidor: FastifyInstance, { reloj }: Servicio) {
  servidor.addHook('onRequest', async ({ url }, respuesta) => {
    if (!url.startsWith('/api/')) return;
    await reloj.quieto();
    respuesta.header('Date', reloj.ahora().toUTCString());
  });
}

/** Takes a request in whole before it answers: whoever is still sending when the connection closes hears nothing. */
function recibirEnteras(servidor: FastifyInstance) {
  servidor.addHook('onSend', async ({ raw }) => {
    if (!raw.complete) await finished(raw.resume()).catch(() => undefined);
  });
}

/** Serves the areas' addresses. Each school has answers of its own. */
function atenderAreas(servidor: FastifyInstance, servicio: Servicio) {
  const { escuelas, sesiones } = servicio;
  const contestacionDeAntes = recordarCambios(servidor, servicio);
  const abiertas = new WeakMap<Tienda, Map<string, Respuesta>>();
  const rutasDe = (tienda: Tienda) => {
    const rutas = abiertas.get(tienda) ?? abrirEscuela(servicio, tienda);
    abiertas.set(tienda, rutas);
    return rutas;
  };

  /** Finds who is in. Who works in a colleague's place is there as long as the own session lasts. */
  function cuentaActiva(tienda: Tienda, token: string, sesion = sesiones.leer(token)): Cuenta | undefined {
    const propio = sesiones.propio(token);
    return sesion && (!propio || cuentaActiva(tienda, propio)) ? duenaDe(tienda, sesion) : undefined;
  }

  /** Answers for the session's school, whatever a header says; public addresses, for the one that is asked. */
  function atender(direccion: string, peticion: FastifyRequest, respuesta: FastifyReply) {
    const token = tokenDe(peticion) ?? '';
    const sesion = DE_LA_PUERTA.includes(direccion) ? sesiones.leerEnPuerta(token) : sesiones.leer(token);
    const nombrada = escuelaNombrada(peticion, escuelas);
    const propia = sesion && escuelas.tienda(sesion.escuela);
    const esPublica = rutasDe(nombrada).get(direccion)?.quienPuede === 'publico';
    const tienda = esPublica ? nombrada : (propia ?? nombrada);
    const contestacion = rutasDe(tienda).get(direccion) as Respuesta;

    const propio = contestacion.quienPuede === AJUSTES && sesiones.propio(token);
    const buscarCuenta = () => (propio ? cuentaActiva(tienda, propio) : cuentaActiva(tienda, token, sesion));
    return contestar(tienda, direccion, contestacion, {
      params: peticion.params as Record<string, string>,
      consulta: peticion.query as Record<string, string>,
      cuerpo: (peticion.body ?? {}) as Record<string, unknown>,
      quien: tienda === propia ? buscarCuenta() : undefined,
      peticion,
      respuesta,
    });
  }

  for (const direccion of rutasDe(escuelas.principal).keys()) {
    const [method = '', url = ''] = direccion.split(' ');
    servidor.route({
      method,
      url,
      handler: async (peticion, respuesta) => {
        const deAntes = await contestacionDeAntes(peticion);
        if (deAntes) respuesta.code(deAntes.estado).headers(deAntes.cabeceras);
        respuesta.header('Cache-Control', 'no-store');
        return deAntes ? respuesta.send(deAntes.contenido) : atender(direccion, peticion, respuesta);
      },
    });
  }
}

/** Opens Velmar's event streams. Their token, in the address, counts before a portal's cookie. */
function atenderOyentesDeVelmar(servidor: FastifyInstance, { velmar, canales }: Servicio) {
  servidor.addHook('preHandler', async ({ routeOptions, query, cookies }, respuesta) => {
    if (routeOptions.url !== '/api/v1/events/stream') return;
    const persona = velmar.leer((query as { token?: string }).token ?? '');
    if (!persona) return;
    const quien = { velmar: persona.perfil.idUsuario };
    return canales.abrir({ quien, navegador: cookies.local_navegador, respuesta });
  });
}

/** One request per connection in tests: browsers quietly repeat one that is cut on a used connection. */
export const peticionesPorConexion = (seConservan: boolean) => (seConservan ? 0 : 1);

export async function crearServidor(servicio: Servicio, pruebas = false) {
  const servidor = Fastify({
    forceCloseConnections: true,
    trustProxy: 'loopback', // a web server in front says who asks, and whether over HTTPS
    bodyLimit: 36 * 2 ** 20, // a file of 25 MB, in Base64
    // A name that comes twice in an address has one value: areas read text.
    routerOptions: { querystringParser: (texto) => Object.fromEntries(new URLSearchParams(texto)) },
    maxRequestsPerSocket: peticionesPorConexion(!pruebas),
  });
  await servidor.register(galletas);
  servidor.setReplySerializer((respuesta) => servicio.escritura.texto(respuesta));
  darLaHora(servidor, servicio);
  abrirALosArmazones(servidor);
  leerJson(servidor);
  recibirEnteras(servidor);
  explicarFallos(servidor, servicio);
  atenderOyentesDeVelmar(servidor, servicio);
  atenderAreas(servidor, servicio);
  await servirPaginas(servidor, servicio);
  return servidor;
}

/** Finds the school that a request names by its header or its host. */
function escuelaNombrada({ headers, hostname }: FastifyRequest, escuelas: Escuelas): Tienda {
  const pedida = String(headers['x-tenant-id'] ?? '');
  const [etiqueta = ''] = hostname.split('.');
  return escuelas.tienda(pedida.trim().toLowerCase()) ?? escuelas.tienda(etiqueta) ?? escuelas.principal;
}
