/*
 * Runs the simulator on the page. One module variable holds the current game, and every action
 * computes a new state with the functions of partida.ts and passes it to cambiar, which stores it
 * and redraws. The markup of the laboratory has to be in the document before prepararSimulador
 * runs, since drawing looks its elements up by id.
 */
import { html, render } from 'lit-html';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { mostrarRetroalimentacion } from '../comun/retroalimentacion';
import { irAUnidad, marcarUnidadCompleta } from '../comun/unidades';
import type { OpcionSimulador } from './casos';
import { avanzar, casoDe, elegir, empezarCaso, irANodo, type Partida } from './partida';

let partida = empezarCaso(0);

const pestanas = () => document.querySelectorAll('.tab-subbtn');

function dibujarMedidor(nombre: 'Permanencia' | 'Riesgo', puntos: number): void {
  escribir(`lbl${nombre}`, `${puntos}%`);
  porId(`bar${nombre}`).style.width = `${puntos}%`;
}

/**
 * Reads the current game when the button is drawn, so the highlight disappears once a new node or
 * case clears the choice.
 */
const marca = (opcion: OpcionSimulador) => {
  if (opcion !== partida.elegida) return '';
  return opcion.tipo === 'good' ? 'selected-good' : 'selected-bad';
};

const boton = (opcion: OpcionSimulador) => html`
  <button
    type="button"
    class="choice-btn ${marca(opcion)}"
    @click=${() => seleccionarOpcionSimulador(opcion)}
  ><span class="choice-letter">${opcion.letra}</span>${opcion.texto}</button>`;

function dibujar(): void {
  const { elegida } = partida;
  const nodo = casoDe(partida).nodos[partida.nodo];
  if (!nodo) return;
  for (const [lugar, pestana] of pestanas().entries()) {
    pestana.classList.toggle('active', lugar === partida.caso);
    pestana.ariaPressed = String(lugar === partida.caso);
  }
  escribir('simNodeTitle', nodo.momento);
  escribir('simNodeStory', nodo.historia);
  dibujarMedidor('Permanencia', partida.permanencia);
  dibujarMedidor('Riesgo', partida.riesgo);
  render(nodo.opciones.map(boton), porId('simOptionsContainer'));
  // The feedback is filled only when there is a choice. Without one its old content stays, but the
  // next step hides the box together with the button to continue.
  if (elegida)
    mostrarRetroalimentacion(porId('simFeedback'), { bien: elegida.tipo === 'good', ...elegida.explicacion });
  mostrar(elegida !== undefined, 'simFeedback', 'simNextContainer');
}

function cambiar(nueva: Partida): void {
  partida = nueva;
  dibujar();
}

export const cambiarCasoSimulador = (caso: number): void => cambiar(empezarCaso(caso));

/**
 * Keeps the case and its meters and clears the choice, whereas changing the case also starts the
 * meters anew.
 */
export const cargarNodoSimulador = (nodo: number): void => cambiar(irANodo(partida, nodo));

/**
 * After the first choice in a node, elegir returns the same state, so further clicks only redraw
 * it.
 */
export const seleccionarOpcionSimulador = (opcion: OpcionSimulador): void => cambiar(elegir(partida, opcion));

export function avanzarNodoSimulador(): void {
  const siguiente = avanzar(partida);
  if (siguiente) {
    cambiar(siguiente);
    // Moving on hides the button that was just pressed, so the focus goes to the new title, from
    // where keyboard and screen reader users can read on.
    porId('simNodeTitle').focus();
  } else {
    // Reached only after the last node of the last case. The numbers depend on the laboratory
    // being the third unit of the page.
    marcarUnidadCompleta(3);
    irAUnidad(4);
  }
}

export function prepararSimulador(): void {
  for (const [lugar, pestana] of pestanas().entries())
    pestana.addEventListener('click', () => cambiarCasoSimulador(lugar));
  porId('simSiguiente').addEventListener('click', avanzarNodoSimulador);
  dibujar();
}
