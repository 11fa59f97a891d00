import { html, nothing, render } from 'lit-html';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { mostrarRetroalimentacion } from '../comun/retroalimentacion';
import { AL_ABRIR, cargar, colorDe, type Dialogo, responder } from './dialogo';
import { ESCENARIOS_ROLEPLAY, type OpcionDeEscenario } from './escenarios';

let dialogo = AL_ABRIR;

const selectores = () => ESCENARIOS_ROLEPLAY.map((_, lugar) => porId(`btnRoleplayEsc${lugar + 1}`));

const marca = (opcion: OpcionDeEscenario) => {
  if (opcion !== dialogo.elegida) return '';
  return opcion.esCorrecta ? 'selected-good' : 'selected-bad';
};

const boton = (opcion: OpcionDeEscenario, lugar: number) => html`
  <button
    type="button"
    class="choice-btn ${marca(opcion)}"
    ?disabled=${dialogo.elegida !== undefined}
    @click=${() => responderRoleplay(lugar)}
  ><span class="choice-letter">${opcion.letra}</span><span><strong class="block text-sm">${opcion.enfoque}</strong>${opcion.texto}</span></button>`;

function siguienteCaso(): void {
  cargarEscenarioRoleplay(dialogo.escenario + 1);
  porId('roleplayTitle').focus();
}

const loQueSigue = () =>
  dialogo.escenario + 1 < ESCENARIOS_ROLEPLAY.length
    ? html`<span class="mt-3 flex justify-end"><button type="button" class="tesmor-btn btn-primary is-primary" @click=${siguienteCaso}>Siguiente caso${icono('arrow_forward')}</button></span>`
    : html`<strong class="mt-3 flex gap-2 text-ok-ink">${icono('sports_score')}Has explorado los 3 escenarios del laboratorio de diálogo. Ahora continúa a la Unidad 4 para formalizar la minuta y presentar el examen sumativo.</strong>`;

function explicar({ esCorrecta, retroalimentacion }: OpcionDeEscenario): void {
  mostrarRetroalimentacion(porId('roleplayFeedback'), {
    bien: esCorrecta,
    dibujo: esCorrecta ? 'check_circle' : 'warning',
    encabezado: esCorrecta ? 'Excelente intervención dialógica' : 'Intervención con alto riesgo de conflicto',
    texto: html`<span class="block">${retroalimentacion}</span>${loQueSigue()}`,
  });
}

export function actualizarMedidorEmpatia(): void {
  const { empatia } = dialogo;
  render(
    html`<span class=${colorDe(empatia)}>${icono('monitor_heart')}</span>Nivel de empatía del orientador: <strong>${empatia}%</strong>`,
    porId('lblRoleplayScore'),
  );
}

function dibujar(): void {
  const escenario = ESCENARIOS_ROLEPLAY[dialogo.escenario];
  if (!escenario) return;
  for (const [lugar, selector] of selectores().entries()) {
    selector.classList.toggle('active', lugar === dialogo.escenario);
    selector.ariaPressed = String(lugar === dialogo.escenario);
  }
  escribir('roleplayTitle', escenario.titulo);
  render(
    html`<p class="flex items-center gap-2 text-sm font-bold">${icono('person')}Situación en la oficina de orientación:</p>
    <p>${escenario.parlamento}</p>`,
    porId('roleplayCharacterSpeech'),
  );
  render(escenario.opciones.map(boton), porId('roleplayOptionsContainer'));
  if (dialogo.elegida) explicar(dialogo.elegida);
  else render(nothing, porId('roleplayFeedback'));
  mostrar(dialogo.elegida !== undefined, 'roleplayFeedback');
  actualizarMedidorEmpatia();
}

function cambiar(nuevo: Dialogo): void {
  dialogo = nuevo;
  dibujar();
}

export const cargarEscenarioRoleplay = (lugar: number): void => cambiar(cargar(dialogo, lugar));

export const responderRoleplay = (lugar: number): void => cambiar(responder(dialogo, lugar));

export function prepararRoleplay(): void {
  for (const [lugar, selector] of selectores().entries())
    selector.addEventListener('click', () => cargarEscenarioRoleplay(lugar));
  cargarEscenarioRoleplay(0);
}
