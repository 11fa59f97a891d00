import type { FastifyReply } from 'fastify';
import { estaDeBaja } from './acceso/cuentas';
import type { Cuenta, Eventos, Oyentes } from './modelo/tipos';

/** Event streams for one browser: it opens six connections to a host, and its pages need some for everything else. */
const CANALES_POR_NAVEGADOR = 4;
const LATIDO = 25_000;

interface Canal {
  /** Who listens: an account of a school, or somebody in the companion app. */
  quien: { escuela: string; cuenta: Cuenta } | { velmar: number };
  navegador: string | undefined;
  respuesta: FastifyReply;
}

/** The open streams of server-sent events: staff hear everything of their school, the others what concerns them. */
export class Canales implements Eventos {
  readonly #canales = new Set<Canal>();

  abrir(canal: Canal): FastifyReply {
    const { navegador, respuesta } = canal;
    const hermanos = [...this.#canales].filter((otro) => navegador && otro.navegador === navegador);
    if (hermanos.length >= CANALES_POR_NAVEGADOR) {
      console.warn(`A browser has ${hermanos.length} event streams open: the next one gets none`);
      return respuesta.code(204).send(); // ends an EventSource for good
    }
    respuesta.hijack();
    const { raw } = respuesta;
    if (raw.destroyed) return respuesta; // on a slow line the page may have gone
    raw.writeHead(200, {
      ...(respuesta.getHeaders() as Record<string, string>),
      'Content-Type': 'text/event-stream',
      'Cache-Control': 'no-store',
      'X-Accel-Buffering': 'no', // a web server in front would wait until it has more to pass on
    });
    raw.write(': hola\n\n');
    const latido = setInterval(() => raw.write(':\n\n'), LATIDO).unref();
    this.#canales.add(canal);
    raw.on('close', () => {
      clearInterval(latido);
      this.#canales.delete(canal);
    });
    return respuesta;
  }

  enviar(nombre: string, datos: object, para: Oyentes) {
    this.#escribir(
      nombre,
      datos,
      ({ quien }) => 'cuenta' in quien && quien.escuela === para.escuela && oye(quien.cuenta, para),
    );
  }

  enviarAVelmar(idUsuario: number, nombre: string, datos: object) {
    this.#escribir(nombre, datos, ({ quien }) => 'velmar' in quien && quien.velmar === idUsuario);
  }

  enviarATodos(nombre: string, datos: object) {
    this.#escribir(nombre, datos, () => true);
  }

  #escribir(nombre: string, datos: object, aQuien: (canal: Canal) => boolean) {
    const texto = `event: ${nombre}\ndata: ${JSON.stringify(datos)}\n\n`;
    for (const canal of this.#canales) if (aQuien(canal)) canal.respuesta.raw.write(texto);
  }

  cerrar() {
    for (const { respuesta } of this.#canales) respuesta.raw.end();
    this.#canales.clear();
  }
}

function oye(cuenta: Cuenta, { profesores = [], alumnos = [], tutores = [] }: Oyentes): boolean {
  const { portal, persona } = cuenta;
  if (estaDeBaja(cuenta)) return false;
  if (portal === 'personal') return true;
  if (portal === 'profesor') return profesores.includes(persona.Id_Profesor);
  return portal === 'alumno' ? alumnos.includes(persona.Id_Alumnado) : tutores.includes(persona.Id);
}
