import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { PASOS } from './pasos';

const panel = () => prepararPanel('modal-minicurso');

const ULTIMO = PASOS.length;

let actual = 1;

function mostrarPaso(numero: number): void {
  const paso = PASOS[numero - 1];
  if (!paso) return;
  actual = numero;
  for (const uno of porId('pasos-minicurso').querySelectorAll<HTMLElement>('[data-paso]')) {
    uno.ariaCurrent = Number(uno.dataset.paso) === numero ? 'step' : null;
    uno.classList.toggle('is-hecho', Number(uno.dataset.paso) < numero);
  }
  render(
    html`
      <div role="status">
        <p class="text-sm text-ink-2">Paso ${numero} de ${ULTIMO}</p>
        <h3 class="text-lg">${paso.titulo}</h3>
        <p class="mb-3">${paso.subtitulo}</p>
      </div>
      ${paso.contenido}`,
    porId('cuerpo-minicurso'),
  );
  porId('modal-minicurso').querySelector('.body')?.scrollTo(0, 0);
  escribir('btn-accion-minicurso', paso.boton);
  botonPorId('btn-paso-anterior').disabled = numero === 1;
  const siguiente = botonPorId('btn-paso-siguiente');
  siguiente.classList.toggle('is-final', numero === ULTIMO);
  render(
    numero === ULTIMO ? html`${icono('check')}Finalizar minicurso` : html`Siguiente paso${icono('arrow_forward')}`,
    siguiente,
  );
}

function avanzar(): void {
  if (actual < ULTIMO) {
    mostrarPaso(actual + 1);
    return;
  }
  panel().cerrar();
  mostrarNotificacion('¡Minicurso completado!', 'success', {
    texto: 'Puedes consultarlo en cualquier momento desde el botón superior.',
  });
}

let preparado = false;

function preparar(): void {
  preparado = true;
  botonPorId('btn-paso-siguiente').replaceChildren();
  porId('btn-paso-anterior').addEventListener('click', () => mostrarPaso(actual - 1));
  porId('btn-paso-siguiente').addEventListener('click', avanzar);
  porId('pasos-minicurso').addEventListener('click', ({ target }) => {
    const pulsado = target instanceof Element && target.closest<HTMLElement>('[data-paso]');
    if (pulsado) mostrarPaso(Number(pulsado.dataset.paso));
  });
  porId('btn-accion-minicurso').addEventListener('click', () => {
    panel().cerrar();
    PASOS[actual - 1]?.alPulsar();
  });
}

/** Opens the guided course at its first step. */
export function abrirMinicurso(): void {
  if (!preparado) preparar();
  mostrarPaso(1);
  panel().abrir();
}
