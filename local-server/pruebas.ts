import { setTimeout as esperar } from 'node:timers/promises';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { estadoDelNavegador } from './acceso/navegador';
import type { Servicio } from './area';
import { exito } from './respuestas';

/** Trouble that a request meets in place of the school's answer. */
export interface Falla {
  /** Refuses with this status. */
  estado?: number;
  /** Content of the refusal: an object, or a web page. */
  cuerpo?: object | string;
  /** Holds the answer back until then, so that a journey sees what the page shows meanwhile. */
  hasta?: Promise<unknown>;
  /** Milliseconds until the server takes the request up. */
  retraso?: number;
  /** Cuts the connection before the change is made, or after it. */
  perder?: 'peticion' | 'respuesta';
}

/** A failure of one address, as often as `veces` says. */
export interface Averia extends Falla {
  metodo: string;
  /** The address as it is called, or as its route has it: `/api/alumnos/:id`. */
  ruta: string;
  veces?: number;
}

export interface PeticionRecibida {
  metodo: string;
  camino: string;
  cabeceras: FastifyRequest['headers'];
  cuerpo: unknown;
}

const cortar = (respuesta: FastifyReply) => {
  respuesta.hijack();
  respuesta.raw.destroy();
};

const PAGINA_VACIA =
  '<!doctype html><html lang="es"><meta charset="utf-8"><title>Otra</title><main><h1>Otra página</h1></main>';
const esPagina = (camino: string) => camino.endsWith('.html') && !camino.startsWith('/components/');

/** Lets a journey trouble the server, and see what it is asked. */
export class Pruebas {
  readonly peticiones: PeticionRecibida[] = [];
  #averias: (Averia & { veces: number })[] = [];
  #estorbo: (peticion: PeticionRecibida) => Falla | undefined = () => undefined;
  #unicaPagina: string | undefined;

  fallar(averia: Averia) {
    this.#averias.push({ veces: 1, ...averia });
  }

  estorbar(estorbo: (peticion: PeticionRecibida) => Falla | undefined) {
    this.#estorbo = estorbo;
  }

  servirSolo(pagina: string) {
    this.#unicaPagina = pagina.replace(/\?.*/, '');
  }

  olvidar() {
    this.#averias = [];
    this.#estorbo = () => undefined;
    this.#unicaPagina = undefined;
    this.peticiones.length = 0;
  }

  #averiaDe(metodo: string, rutas: (string | undefined)[]): Averia | undefined {
    const averia = this.#averias.find((una) => una.veces > 0 && una.metodo === metodo && rutas.includes(una.ruta));
    if (averia) averia.veces--;
    return averia;
  }

  vigilar(servidor: FastifyInstance) {
    const sinRespuesta = new WeakSet<FastifyRequest>();
    const caminoDe = ({ url }: FastifyRequest) => new URL(url, 'http://localhost').pathname;

    servidor.addHook('onRequest', async (peticion, respuesta) => {
      const camino = caminoDe(peticion);
      if (this.#unicaPagina && this.#unicaPagina !== camino && esPagina(camino))
        return respuesta.type('text/html').send(PAGINA_VACIA);
    });

    servidor.addHook('preHandler', async (peticion, respuesta) => {
      const camino = caminoDe(peticion);
      if (!camino.startsWith('/api/')) return;
      const { method: metodo, headers: cabeceras, body: cuerpo } = peticion;
      const recibida = { metodo, camino, cabeceras, cuerpo };
      this.peticiones.push(recibida);

      const falla = this.#averiaDe(metodo, [camino, peticion.routeOptions.url]) ?? this.#estorbo(recibida);
      if (!falla) return;
      await falla.hasta;
      if (falla.retraso) await esperar(falla.retraso);
      if (falla.perder === 'peticion') return cortar(respuesta);
      if (falla.perder === 'respuesta') sinRespuesta.add(peticion);
      if (!falla.estado) return;
      if (typeof falla.cuerpo === 'string') respuesta.type('text/html');
      return respuesta.code(falla.estado).send(falla.cuerpo ?? { success: false });
    });

    servidor.addHook('onSend', async (peticion, respuesta) => {
      if (sinRespuesta.has(peticion)) cortar(respuesta);
    });
  }
}

/** Serves the same to programs outside of this process. */
export function servirPruebas(
  servidor: FastifyInstance,
  servicio: Servicio,
  pruebas: Pruebas,
  { reiniciar, conservarConexiones }: { reiniciar: (ahora?: string) => void; conservarConexiones: () => void },
) {
  const { reloj, canales, bandeja, escuelas, escritura } = servicio;
  const hacer = (nombre: string, accion: (cuerpo: Record<string, unknown>) => unknown) =>
    servidor.post(`/__prueba/${nombre}`, ({ body }) => accion((body ?? {}) as Record<string, unknown>) ?? exito());

  hacer('reinicio', ({ ahora }) => reiniciar(ahora ? String(ahora) : undefined));
  hacer('reloj', ({ ahora, avanzar }) => (ahora ? reloj.poner(String(ahora)) : reloj.avanzar(Number(avanzar))));
  hacer('fallas', (averia) => pruebas.fallar(averia as unknown as Averia));
  hacer('conexiones', () => conservarConexiones());
  hacer('nombres', ({ turno }) => escritura.conUnNombre(turno === undefined ? undefined : Number(turno)));
  hacer('evento', ({ nombre, datos }) => canales.enviarATodos(String(nombre), datos as object));
  hacer('sesion', ({ cuenta: usuario, escuela }) => {
    const { tienda, cuenta } = escuelas.cuenta(String(usuario), escuela ? String(escuela) : undefined);
    return estadoDelNavegador(servicio, tienda, cuenta);
  });
  servidor.get('/__prueba/peticiones', () => pruebas.peticiones);
  servidor.get('/__prueba/bandeja', () => bandeja.mensajes);
}
