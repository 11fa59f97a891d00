import { Azar } from '../azar';
import type { Eventos, Institucion } from '../modelo/tipos';
import type { Reloj } from '../reloj';
import { Tienda } from '../tienda/tienda';
import { sembrarCalendario } from './calendario';
import { sembrarHorarios } from './horarios';
import { sembrarPersonas } from './personas';
import { PLANES } from './planes';

interface Opciones {
  /** The same text gives the same schools. */
  semilla: string;
  reloj: Reloj;
  eventos: Eventos;
}

/** The demo schools, each seeded when it is first asked for. */
export class Escuelas {
  readonly #tiendas = new Map<string, Tienda>();
  readonly #opciones: Opciones;

  constructor(opciones: Opciones) {
    this.#opciones = opciones;
  }

  readonly instituciones: Institucion[] = PLANES.map((plan) => plan.escuela);

  tienda(id: string): Tienda | undefined {
    const plan = PLANES.find(({ escuela }) => escuela.id === id);
    if (!plan) return undefined;
    let tienda = this.#tiendas.get(id);
    if (!tienda) {
      const { semilla, reloj, eventos } = this.#opciones;
      tienda = new Tienda(plan.escuela, `${semilla}/${id}`, reloj, eventos);
      sembrarCalendario(tienda, plan);
      sembrarPersonas(tienda, plan, new Azar(`${semilla}/${id}`));
      sembrarHorarios(tienda, plan);
      this.#tiendas.set(id, tienda);
    }
    return tienda;
  }

  /** Every school as it was at the start. */
  reiniciar() {
    this.#tiendas.clear();
  }
}
