// Walks people through a screen: each step frames one thing and says what it is for.
import { conModulo } from '../../runtime/con-modulo';
import { anotarRecorrido } from '../../runtime/por-si-solo';
import { buscarRecorrido, completar, hasTour, isCompleted, type Recorrido, register, reset } from './registro';

let actual: Recorrido | undefined;
let indice = 0;
let tarjeta: typeof import('./tarjeta') | undefined;

const traerTarjeta = conModulo(
  () => import('./tarjeta'),
  async (modulo) => {
    await modulo.vestir();
    tarjeta = modulo;
  },
);

const dibujar = (seDesplaza = true): void =>
  actual && tarjeta?.dibujarPaso(actual, indice, { next, prev, exit }, seDesplaza);

async function empezar(recorrido: Recorrido, seHaPedido: boolean): Promise<void> {
  if (!tarjeta) await traerTarjeta();
  if (!tarjeta) return exit(false);
  if (actual !== recorrido) return;
  const steps = tarjeta.pasosAqui(recorrido, seHaPedido);
  if (!steps.length) return exit(false);
  actual = { ...recorrido, steps };
  dibujar(seHaPedido);
}

/**
 * Starts a tour by its id, by the path of a page, or that of this page. Gives whether one has started. Without `force`
 * nobody has asked for it: it comes once, and begins where people are.
 */
function start(idORuta?: string, force = true): boolean {
  const recorrido = buscarRecorrido(idORuta);
  if (!recorrido) console.warn('[Tour] No hay un recorrido registrado para esta pantalla');
  if (!recorrido || (!force && isCompleted(recorrido.id))) return false;
  anotarRecorrido();
  actual = recorrido;
  indice = 0;
  window.TesmorChatAssistant?.close();
  void empezar(recorrido, force);
  return true;
}

function mover(pasos: number): void {
  indice += pasos;
  dibujar();
}

function next(): void {
  if (!actual?.steps.length) return;
  if (indice < actual.steps.length - 1) mover(1);
  else exit();
}

function prev(): void {
  if (actual && indice > 0) mover(-1);
}

function exit(markCompleted = true): void {
  if (actual && markCompleted) completar(actual.id);
  actual = undefined;
  indice = 0;
  tarjeta?.ocultar();
}

export const TesmorTour = {
  register,
  start,
  next,
  prev,
  exit,
  hasTour,
  isCompleted,
  reset,
  getCurrentTour: () => actual,
};
