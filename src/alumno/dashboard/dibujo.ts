// Holds what the dashboard knows, and draws it as it is at this moment.
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { mostrarBotonDeAviso } from './boton-aviso';
import { mostrarClase } from './clase';
import { type Clase, claseDeAhora, clasesDe, conNovedad, diaDe, sinClasesHoy, type Tablero } from './estado';
import { mostrarHorario } from './horario';
import { mostrarSemaforo } from './semaforo';

export const tablero: Tablero = {};

export function dibujar(): void {
  const ahora = enLaEscuela();
  mostrarSemaforo(tablero);
  mostrarClase(tablero, ahora);
  mostrarBotonDeAviso(tablero, ahora);
  mostrarHorario(tablero, ahora);
}

export function aprender(novedad: Partial<Tablero>): void {
  Object.assign(tablero, novedad);
  dibujar();
}

export const clases = (): Clase[] => clasesDe(tablero, enLaEscuela());

export const claseActiva = (): Clase | undefined => claseDeAhora(tablero, enLaEscuela()).clase;

export const claseConId = (buscada: unknown): Clase | undefined => clases().find(({ id }) => id === String(buscada));

/** Takes in news of one of today's classes. Marks of another day are dropped then. */
export function oirDeClase(id: string, novedad: Partial<Clase>): void {
  const { semana } = tablero;
  if (!semana) return;
  const deHoy = { ...semana, clases: clases(), sinClases: sinClasesHoy(tablero, enLaEscuela()) };
  aprender({ semana: conNovedad(deHoy, id, novedad), dia: diaDe(enLaEscuela()) });
}
