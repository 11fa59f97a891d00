import { html, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { inicialesDe } from '../../../../runtime/formato/texto';
import { icono } from '../../../../runtime/icono';
import { porPartes } from '../../../../runtime/listas/por-partes';
import { leerPuntos } from '../../../comun/calificacion';
import { campoDeNota, type SituacionDeNota } from '../../notas/campo-nota';
import { conValor, esIlegible, type Fila, type Nota, situacionDe } from './notas';

/** Comments that teachers write most often, each with its button. */
const FRASES = [
  ['Excelente', 'Excelente desarrollo y presentación.'],
  ['Completo', 'Cumplió con todos los requisitos solicitados.'],
  ['Falta proc.', 'Falta incluir procedimiento y justificación completa.'],
  ['Ortografía', 'Cuidar la ortografía y el formato solicitado.'],
  ['Tardío', 'Entrega extemporánea fuera de tiempo.'],
] as const;

/** How many rows are drawn when the drawer opens: more than a screen holds. */
const AL_ABRIR = 15;

interface Opciones {
  maximo: number;
  /** Students whose comment field is open. */
  conRetroalimentacion: ReadonlySet<string>;
  alternarRetroalimentacion: (fila: Fila) => void;
  escribir: (fila: Fila, nota: Nota) => void;
}

function tonoDe(fila: Fila, maximo: number): SituacionDeNota {
  const puntos = leerPuntos(fila.escrita.valor);
  if (esIlegible(fila)) return 'is-invalida';
  if (puntos === undefined) return '';
  if (puntos < 0 || puntos > maximo) return 'is-fuera';
  return situacionDe(fila, maximo) === 'passed' ? 'is-aprobada' : 'is-reprobada';
}

/** Moves the focus from a control to its student's comment field, which is drawn by now. */
const irARetroalimentacion = ({ currentTarget }: Event) =>
  (currentTarget as Element).closest('li')?.querySelector<HTMLInputElement>('.retroalimentacion input')?.focus();

function retroalimentacion(fila: Fila, { escribir }: Opciones): TemplateResult {
  const { escrita, nombre } = fila;
  const poner = (texto: string) => escribir(fila, { ...escrita, retroalimentacion: texto });
  return html`
    <div class="retroalimentacion">
      <p class="text-sm">Retroalimentación u observación, solo para tu registro:</p>
      <div class="tesmor-chips">${FRASES.map(
        ([leyenda, frase]) => html`
          <button type="button" class="tesmor-chip" @click=${(evento: Event) => {
            poner(`${escrita.retroalimentacion.trim()} ${frase}`.trim());
            irARetroalimentacion(evento);
          }}>${leyenda}</button>`,
      )}</div>
      <input class="tesmor-input" maxlength="500" autocomplete="off" aria-label="Retroalimentación para ${nombre}"
        placeholder="Escribe un comentario..."
        .value=${live(escrita.retroalimentacion)}
        @input=${({ target }: Event) => poner((target as HTMLInputElement).value)} />
    </div>`;
}

function dibujarFila(fila: Fila, opciones: Opciones): TemplateResult {
  const { idAlumnado, nombre, control, escrita } = fila;
  const { maximo, conRetroalimentacion, alternarRetroalimentacion, escribir } = opciones;
  const abierta = conRetroalimentacion.has(idAlumnado);
  return html`
    <li>
      <span class="key" aria-hidden="true">${inicialesDe(nombre, 'AL')}</span>
      <p class="font-semibold wrap-anywhere">${nombre} <span class="text-xs font-normal text-ink-2">${control}</span></p>
      <div class="nota flex flex-wrap items-center gap-x-2">
        <label title="Marcar como entregado" class="mr-auto min-h-11 text-sm"><input type="checkbox" class="tesmor-check"
          aria-label="Entregó ${nombre}" .checked=${live(escrita.entregado)}
          @change=${({ target }: Event) =>
            escribir(fila, { ...escrita, entregado: (target as HTMLInputElement).checked })} />Entregó</label>
        ${campoDeNota({
          de: nombre,
          valor: escrita.valor,
          sobre: maximo,
          situacion: tonoDe(fila, maximo),
          alEscribir: (valor) => escribir(fila, conValor(fila, valor)),
        })}
        <button type="button" class="tesmor-btn is-quiet is-icon" title="Escribir retroalimentación"
          aria-label="Escribir retroalimentación a ${nombre}" aria-expanded=${abierta}
          @click=${(evento: Event) => {
            alternarRetroalimentacion(fila);
            irARetroalimentacion(evento);
          }}>${icono('chat_bubble')}</button>
      </div>
      ${abierta ? retroalimentacion(fila, opciones) : ''}
    </li>`;
}

/** Draws the rows. The first one with an unreadable mark is always among those drawn at once: the focus goes there. */
export const dibujarFilas = (filas: Fila[], opciones: Opciones): TemplateResult => html`
  <ul class="tesmor-register filas-cajon">${porPartes(
    filas,
    ({ idAlumnado }) => idAlumnado,
    (fila) => dibujarFila(fila, opciones),
    Math.max(AL_ABRIR, 1 + filas.findIndex(esIlegible)),
  )}</ul>`;
