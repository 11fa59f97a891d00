import { html, type TemplateResult } from 'lit-html';
import type { EstadoDeHorario, Par } from '../../datos/horarios';
import { anticipar, escribirMovimiento, escribirPar } from './calculo';
import type { PalabrasDeAjuste } from './palabras';

interface Ajuste {
  /** Full name of the entry: the list above has no room for all of it. */
  nombre: string;
  estado: EstadoDeHorario;
  /** Minutes by which each time is moved. One that nobody touched stays as it is, whatever the steps of its slider. */
  movimiento: Par;
  palabras: PalabrasDeAjuste;
  alMover: (movimiento: Par) => unknown;
  alAplicar: (boton: HTMLButtonElement) => unknown;
  alRestaurar: (boton: HTMLButtonElement) => unknown;
}

const PASO = 5;

const tonoDe = (minutos: number) => (minutos > 0 ? 'text-bad-ink' : minutos < 0 ? 'text-action-ink' : 'text-ink-2');

function deslizador(cual: keyof Par, { movimiento, palabras, alMover }: Ajuste) {
  const id = `adelanto-${cual}`;
  const minutos = movimiento[cual];
  const tope = palabras.horas * 60;
  const mover = ({ target }: Event) => alMover({ ...movimiento, [cual]: Number((target as HTMLInputElement).value) });
  return html`
    <div class="text-sm">
      <p class="flex flex-wrap justify-between gap-x-2"><label for=${id}>Ajuste ${palabras[cual][0].toLowerCase()}:</label>
        <output id="${id}-value" for=${id} class="font-semibold ${tonoDe(minutos)}">${escribirMovimiento(minutos)}</output></p>
      <input id=${id} type="range" class="h-11 w-full accent-action" min=${-tope} max=${tope} step=${PASO}
        .value=${String(minutos)} aria-valuetext=${escribirMovimiento(minutos)} @input=${mover}>
      <p class="-mt-2 flex justify-between text-xs text-ink-2" aria-hidden="true"><span>-${palabras.horas}h</span><span>0</span><span>+${palabras.horas}h</span></p>
    </div>`;
}

function instrucciones([negativos, positivos, maximo]: PalabrasDeAjuste['instrucciones']) {
  return html`
    <div class="text-xs text-ink-2">
      <p><b>Instrucciones:</b></p>
      <p><b>Valores negativos</b> ${negativos}</p>
      <p><b>Valores positivos</b> ${positivos}</p>
      <p><b>Máximo:</b> ${maximo}</p>
    </div>`;
}

const botonDe = (hacer: (boton: HTMLButtonElement) => unknown) => (evento: Event) =>
  hacer(evento.currentTarget as HTMLButtonElement);

export function panelDeAjuste(ajuste: Ajuste): TemplateResult {
  const { nombre, estado, movimiento, palabras, alAplicar, alRestaurar } = ajuste;
  const { de } = palabras;
  const { horas, cambios, invalido } = anticipar(estado, movimiento, palabras);
  const seMueve = !invalido && (movimiento.inicio || movimiento.fin);
  return html`
    <div class="grid gap-3">
      <p class="text-sm font-semibold wrap-anywhere">${nombre}</p>
      ${instrucciones(palabras.instrucciones)}
      ${deslizador('inicio', ajuste)}${deslizador('fin', ajuste)}
      <div class="rounded-control bg-sunken p-3 text-sm" role="status">
        <p id="horario-${de}-original-info" class="text-ink-2">Original: ${escribirPar(estado.propio)}</p>
        <p id="nuevo-horario-${de}-preview" class="num text-start text-lg font-bold ${invalido ? 'text-bad-ink' : 'text-action-ink'}">${horas}</p>
        <p id="info-cambios-${de}">${cambios}</p>
        ${seMueve ? html`<p class="mt-1 font-semibold">Vale cada semana, hasta que pulses «Restaurar».</p>` : ''}
      </div>
      <div class="flex flex-wrap gap-2">
        <button type="button" id="btn-restaurar-horario-${de}" class="tesmor-btn flex-1" ?disabled=${!estado.ajustado}
          @click=${botonDe(alRestaurar)}>Restaurar</button>
        <button type="button" id="btn-aplicar-cambios-${de}" class="tesmor-btn is-primary flex-1"
          @click=${botonDe(alAplicar)}>Aplicar</button>
      </div>
    </div>`;
}
