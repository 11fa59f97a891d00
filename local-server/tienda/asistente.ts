// The assistant's notes on each account.
import { registrosDeTema } from './temas';

interface Propuesta {
  /** The address that carries it out. */
  direccion: string;
  cuerpo: Record<string, unknown>;
}

interface Cuaderno {
  historial: { Mensaje: string; Respuesta: string }[];
  /** Files on offer, by the name under which they are fetched: the address that makes them, and its filters. */
  archivos: Map<string, { direccion: string; consulta: Record<string, string> }>;
  propuestas: Map<string, Propuesta>;
  /** The sessions that have been told of students at risk. */
  avisadas: Set<string>;
}

const cuadernos = registrosDeTema('asistente', () => new Map<string, Cuaderno>());

export function cuadernoDe(tienda: Parameters<typeof cuadernos>[0], cuenta: string): Cuaderno {
  const todos = cuadernos(tienda);
  const suyo = todos.get(cuenta) ?? {
    historial: [],
    archivos: new Map(),
    propuestas: new Map(),
    avisadas: new Set(),
  };
  todos.set(cuenta, suyo);
  return suyo;
}
