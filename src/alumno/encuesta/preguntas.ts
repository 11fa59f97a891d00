import { html, type TemplateResult } from 'lit-html';
import type { Pregunta } from '../comun/datos/encuesta';
import { ESCALA } from './estado';

interface Control {
  pregunta: Pregunta;
  elegidas: string[];
  alResponder: (valor: string) => void;
}

const BOTON =
  'relative rounded-control border border-edge bg-surface font-semibold has-checked:border-action has-checked:bg-action has-checked:text-on-action has-focus-visible:outline-3 has-focus-visible:outline-offset-2 has-focus-visible:outline-focus';

const boton = (
  { pregunta, elegidas, alResponder }: Control,
  valor: string,
  contenido: string | TemplateResult,
  clase: string,
) => html`
  <label class="${BOTON} ${clase}">
    <input
      type=${pregunta.tipo === 'OPCION_MULTIPLE' ? 'checkbox' : 'radio'}
      name="respuesta-${pregunta.id}"
      class="absolute inset-0 size-full cursor-pointer opacity-0"
      .checked=${elegidas.includes(valor)}
      @change=${() => alResponder(valor)}
    />${contenido}</label>`;

const RENGLON = 'flex min-h-12 items-center px-4 py-2 text-sm wrap-anywhere';

const CONTROLES: Record<string, (control: Control) => TemplateResult> = {
  LIKERT: (control) => html`
    <div class="flex flex-wrap gap-1 sm:gap-1.5">
      ${ESCALA.map((palabra, lugar) =>
        boton(
          control,
          String(lugar + 1),
          html`<span class="text-lg">${lugar + 1}</span> <span class="text-[0.6875rem] font-normal sm:text-xs">${palabra}</span>`,
          'grid min-h-15 min-w-min flex-1 content-center justify-items-center px-0.5',
        ),
      )}
    </div>`,
  SELECCION: (control) => html`
    <div class="grid gap-2">${control.pregunta.opciones.map((opcion) => boton(control, opcion, opcion, RENGLON))}</div>`,
  OPCION_MULTIPLE: (control) => html`
    <p class="mb-2 text-sm text-ink-2">Puedes elegir varias opciones</p>
    <div class="grid grid-cols-2 gap-2">
      ${control.pregunta.opciones.map((opcion) => boton(control, opcion, opcion, RENGLON))}
    </div>`,
  TEXTO_LIBRE: ({ pregunta, elegidas: [escrito = ''], alResponder }) => html`
    <textarea
      class="tesmor-input"
      rows="4"
      maxlength="500"
      placeholder="Escribe tu respuesta aquí..."
      aria-labelledby="texto-${pregunta.id}"
      .value=${escrito}
      @input=${({ currentTarget }: Event) => alResponder((currentTarget as HTMLTextAreaElement).value)}
    ></textarea>`,
};

/** One question with the control of its kind. An unknown kind shows its text only. */
export const tarjetaDePregunta = (control: Control) => html`
  <fieldset id="pregunta-${control.pregunta.id}" class="tesmor-card p-4 sm:p-5" tabindex="-1">
    <legend class="float-start mb-3 w-full font-semibold wrap-anywhere" id="texto-${control.pregunta.id}">${control.pregunta.texto}</legend>
    <div class="clear-both">${CONTROLES[control.pregunta.tipo]?.(control)}</div>
  </fieldset>`;
