import { crearServicio } from './arranque';
import type { Portal } from './modelo/tipos';
import { abrirEscuela, crearServidor } from './servidor';
import type { Tienda } from './tienda/tienda';

export type Metodo = 'GET' | 'POST' | 'PUT' | 'DELETE';

/** Leaves a school without hours at the gate, like a new one that has yet to enter them. */
export function quitarJornadas(tienda: Tienda) {
  for (const una of tienda.horariosPlantel.values()) tienda.quitarJornada(una);
}

/** Opens a local server for module tests: nothing listens, and people are in without signing in. */
export async function abrirPrueba(ahora = '2026-10-13T10:20:00') {
  const servicio = crearServicio({ pruebas: true, ahora });
  const servidor = await crearServidor(servicio);
  async function pedir(metodo: Metodo, url: string, cuerpo?: object, headers: Record<string, string> = {}) {
    const respuesta = await servidor.inject({ method: metodo, url, headers, ...(cuerpo && { payload: cuerpo }) });
    const galletas = Object.fromEntries(respuesta.cookies.map(({ name, value }) => [name, value]));
    const esJson = String(respuesta.headers['content-type']).startsWith('application/json');
    /** Seconds for which the browser keeps each cookie; without a number, until it is closed. */
    const duran = Object.fromEntries(respuesta.cookies.map(({ name, maxAge }) => [name, maxAge]));
    /** With whose requests the browser sends each cookie. */
    const alcances = Object.fromEntries(
      respuesta.cookies.map(({ name, sameSite, secure = false }) => [name, { sameSite, secure }]),
    );
    return {
      estado: respuesta.statusCode,
      galletas,
      duran,
      alcances,
      ...(esJson ? respuesta.json() : { pagina: respuesta.body }),
    };
  }
  return {
    ...servicio,
    /** Lists all that the school answers, and to whom. `direccion` is method and path. */
    direcciones: () =>
      [...abrirEscuela(servicio, servicio.escuelas.principal)].map(([direccion, { quienPuede }]) => {
        const [metodo, camino] = direccion.split(' ') as [Metodo, string];
        return { direccion, metodo, camino, quienPuede };
      }),
    /** Sends a request as nobody, or as the headers say. */
    pedir,
    /** Sends requests as one of the demo accounts. */
    como(usuario: string, portal: Portal, escuela = 'orvic318') {
      const tienda = servicio.escuelas.tienda(escuela);
      const cuenta = tienda?.cuentaDe(usuario, portal);
      if (!tienda || !cuenta) throw new Error(`${escuela} has no ${portal} ${usuario}`);
      const { accessToken } = servicio.sesiones.abrir(escuela, cuenta);
      const headers = { authorization: `Bearer ${accessToken}` };
      return {
        tienda,
        cuenta,
        pedir: (metodo: Metodo, url: string, cuerpo?: object, otras?: Record<string, string>) =>
          pedir(metodo, url, cuerpo, { ...headers, ...otras }),
      };
    },
  };
}
