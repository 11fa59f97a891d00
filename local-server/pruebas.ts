import { setTimeout as esperar } from 'node:timers/promises';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { estadoDelNavegador } from './acceso/navegador';
import { exito } from './respuestas';
import type { Servicio } from './servidor';

/** Something that goes wrong on the way, as often as `veces` says. */
export interface Averia {
  metodo: string;
  /** The address as it is called, or as `direcciones.ts` writes it: `/api/alumnos/:id`. */
  ruta: string;
  veces?: number;
  /** Refuses with this status. */
  estado?: number;
  cuerpo?: object;
  /** Milliseconds until the server takes the request up. */
  retraso?: number;
  /** Cuts the connection before the change is made, or after it. */
  perder?: 'peticion' | 'respuesta';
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

/** What a journey can do to the server besides calling it. */
export class Pruebas {
  readonly peticiones: PeticionRecibida[] = [];
  #averias: (Averia & { veces: number })[] = [];

  fallar(averia: Averia) {
    this.#averias.push({ veces: 1, ...averia });
  }

  olvidar() {
    this.#averias = [];
    this.peticiones.length = 0;
  }

  vigilar(servidor: FastifyInstance) {
    const sinRespuesta = new WeakSet<FastifyRequest>();

    servidor.addHook('preHandler', async (peticion, respuesta) => {
      const camino = new URL(peticion.url, 'http://localhost').pathname;
      if (!camino.startsWith('/api/')) return;
      const { method: metodo, headers: cabeceras, body: cuerpo } = peticion;
      this.peticiones.push({ metodo, camino, cabeceras, cuerpo });

      const averia = this.#averias.find(
        (una) => una.veces > 0 && una.metodo === metodo && [camino, peticion.routeOptions.url].includes(una.ruta),
      );
      if (!averia) return;
      averia.veces--;
      if (averia.retraso) await esperar(averia.retraso);
      if (averia.perder === 'peticion') return cortar(respuesta);
      if (averia.perder === 'respuesta') sinRespuesta.add(peticion);
      if (averia.estado) return respuesta.code(averia.estado).send(averia.cuerpo ?? { success: false });
    });

    servidor.addHook('onSend', async (peticion, respuesta) => {
      if (sinRespuesta.has(peticion)) cortar(respuesta);
    });
  }
}

/** The same for programs outside of this process. */
export function servirPruebas(
  servidor: FastifyInstance,
  servicio: Servicio,
  pruebas: Pruebas,
  reiniciar: (ahora?: string) => void,
) {
  const { reloj, canales, bandeja, escuelas, escritura } = servicio;
  const hacer = (nombre: string, accion: (cuerpo: Record<string, unknown>) => unknown) =>
    servidor.post(`/__prueba/${nombre}`, ({ body }) => accion((body ?? {}) as Record<string, unknown>) ?? exito());

  hacer('reinicio', ({ ahora }) => reiniciar(ahora ? String(ahora) : undefined));
  hacer('reloj', ({ ahora, avanzar }) => (ahora ? reloj.poner(String(ahora)) : reloj.avanzar(Number(avanzar))));
  hacer('fallas', (averia) => pruebas.fallar(averia as unknown as Averia));
  hacer('nombres', ({ turno }) => escritura.conUnNombre(turno === undefined ? undefined : Number(turno)));
  hacer('evento', ({ nombre, datos }) => canales.enviarATodos(String(nombre), datos as object));
  hacer('sesion', ({ cuenta: usuario, escuela }) => {
    const { tienda, cuenta } = escuelas.cuenta(String(usuario), escuela ? String(escuela) : undefined);
    return estadoDelNavegador(servicio, tienda, cuenta);
  });
  servidor.get('/__prueba/peticiones', () => pruebas.peticiones);
  servidor.get('/__prueba/bandeja', () => bandeja.mensajes);
}
