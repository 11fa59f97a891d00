// Tells, inside a page, what the next key would meet, and leads the hand to lists and amounts.
import { aLaVista, dialogoAbierto, seVe, textoDe } from './a-la-vista';
import { type Campo, camposDe, centro, etiquetaDe, TELEFONO, teclasPara, tituloDe } from './formularios';

/** A list or a suggestion that the hand is led to. */
export interface ParaUsar {
  llave: string;
  nombre: string;
  valor: string | undefined;
  /** Where to press it. */
  x: number;
  y: number;
  /** Whether a press opens it. */
  seAbre: boolean;
  /** What somebody types there, each time after a press; nothing in a list. */
  textos: string[];
}

/** Fields of a kind that stand for all, where rows repeat them. */
const IGUALES = 5;

/** Of a student whom no list has: what is typed for one stays as it is. */
const NUMERO_DE_CONTROL = '260001001';

let enMano: Campo | undefined;

const nombreDe = (campo: Campo) => campo.ariaLabel || etiquetaDe(campo);
const llaveDe = (campo: Campo) => `${campo.id || campo.className} ${nombreDe(campo)}`;

const seTeclea = (uno: Element): uno is HTMLInputElement | HTMLTextAreaElement =>
  uno.matches('input, textarea') &&
  !uno.matches(
    '[type="checkbox"], [type="radio"], [type="file"], [type="range"], [type="color"], [type="date"], [type="time"], [readonly]',
  );

const ES_DIA = /^\d{4}-/;

const esLista = (campo: Campo) => campo.matches('select, [type="radio"]:checked');

/** Tells whether the page has put an amount there, an hour, a day or a room. A telephone is corrected digit by digit. */
const esSugerida = (campo: Campo) =>
  seTeclea(campo) &&
  campo.type !== 'password' &&
  /\d/.test(campo.value) &&
  (campo.value.length < 8 || ES_DIA.test(campo.value));

const valorDe = (campo: Campo) =>
  campo.type === 'radio'
    ? document.querySelector<HTMLInputElement>(`[name="${campo.name}"]:checked`)?.value
    : campo.value;

function tomar(campo: Campo) {
  enMano = campo;
  return { llave: llaveDe(campo), nombre: nombreDe(campo), valor: valorDe(campo) };
}

/** What somebody types into a field, one text after the other. There is no 31st of February. */
const textosPara = (campo: Campo): string[] => {
  if (!seTeclea(campo)) return [];
  return ES_DIA.test(campo.value) ? ['31/2/2026\n', '9/10/2026'] : [teclasPara(campo, NUMERO_DE_CONTROL)];
};

/** Goes to the next list or suggestion that nobody has used. */
export function irAUsar(usados: string[]): ParaUsar | undefined {
  for (const campo of camposDe(aLaVista())) {
    const deSuClase = usados.filter((uno) => uno.startsWith(campo.className)).length;
    if (usados.includes(llaveDe(campo)) || (!campo.id && deSuClase >= IGUALES)) continue;
    if (!seVe(campo) || !(esLista(campo) || esSugerida(campo))) continue;
    const punto = centro(campo);
    if (!punto || document.elementFromPoint(punto.x, punto.y) !== campo) continue;
    return { ...tomar(campo), ...punto, seAbre: campo.matches('select'), textos: textosPara(campo) };
  }
  return undefined;
}

/** Tells what stands in the field in hand, which dialog is open, and whether the next key meets the field. */
export const loQueHay = () => ({
  valor: enMano && valorDe(enMano),
  dialogo: tituloDe(dialogoAbierto()),
  enElCampo: document.activeElement === enMano,
});

/** Tells what the next key meets; nothing where it is the page itself. */
export function enfocado() {
  const { activeElement: actual } = document;
  if (!(actual instanceof HTMLElement) || actual === document.body) return undefined;
  return {
    nombre: textoDe(actual),
    esElPulsado: actual.dataset.porPulsar === textoDe(actual),
    enDialogo: dialogoAbierto() !== undefined,
    campo: seTeclea(actual)
      ? {
          ...tomar(actual),
          teclas: teclasPara(actual, NUMERO_DE_CONTROL),
          /** People go on with a name or an address. What they can't read, or what is a number, they type anew. */
          sigue: !/tel|password|number/.test(actual.type) && !/numeric|decimal|tel/.test(actual.inputMode),
        }
      : undefined,
  };
}

/** Names the dialog that the last press has opened, and what the next key meets there; nothing where it has opened none. */
export function loQueSeAbrio(): string | undefined {
  const dialogo = dialogoAbierto();
  if (!dialogo || dialogo.querySelector('[data-por-pulsar]')) return undefined;
  const { activeElement: actual } = document;
  return `${tituloDe(dialogo)}, ${dialogo.contains(actual) ? nombreDe(actual as Campo) : 'without the focus'}`;
}

/** Leaves a digit out of each telephone that stands there, as people do. */
export function errarTelefonos(): void {
  for (const campo of camposDe(aLaVista())) {
    if (campo.value !== TELEFONO) continue;
    campo.value = TELEFONO.slice(1);
    campo.dispatchEvent(new Event('input', { bubbles: true }));
  }
}
