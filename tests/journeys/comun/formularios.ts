// Knows, inside a page, its forms as people use them: which fields there are to fill, what stands there, what to press.
import { aLaVista, dialogoAbierto, seVe, textoDe } from './a-la-vista';

export type Campo = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;
type DeTexto = HTMLInputElement | HTMLTextAreaElement;

/** What somebody does to fill a field: types, presses one key, hands over a file, or picks from what it finds. */
interface Relleno {
  campo: string;
  teclas?: string;
  tecla?: string;
  archivo?: string;
  elige?: boolean;
  /** The text itself is to be saved, not what it finds. */
  seGuarda?: boolean;
}

let enMano: HTMLFormElement | undefined;

/** What the buttons have in common that open a record of a list. */
const claseDe = (boton: Element) => `${boton.className} ${textoDe(boton).split(' ')[0]}`;
let abrio = '';

export function recordarPulsado(boton: Element): void {
  abrio = claseDe(boton);
}

const esBotonDeEnvio = (uno: Element): uno is HTMLButtonElement =>
  uno instanceof HTMLButtonElement && uno.type === 'submit';

const PRINCIPAL = 'footer .tesmor-btn.is-primary, footer .tesmor-btn.is-danger';

/** Finds the button that takes the form further: it may first have to be checked, and then have another one. */
const botonDe = (formulario: HTMLFormElement) =>
  [...formulario.elements].filter(esBotonDeEnvio).find(seVe) ??
  [...(formulario.closest('[role$="dialog"]')?.querySelectorAll(PRINCIPAL) ?? [])].find(seVe);

/** Tells whether it shows, be it at rest or not. */
const seMuestra = (uno: Element) => uno.checkVisibility({ visibilityProperty: true });

export const camposDe = (lugar: Element): Campo[] =>
  [...lugar.querySelectorAll<Campo>('input, select, textarea')].filter(
    (uno) => uno.type !== 'hidden' && !uno.disabled && seMuestra(uno) && !uno.closest('.flatpickr-calendar'),
  );

export const etiquetaDe = (campo: Campo): string =>
  `${textoDe(campo.labels?.[0] ?? campo) || campo.getAttribute('placeholder') || campo.name}${campo.id && ` #${campo.id}`}`;

const nombreDe = (formulario: HTMLFormElement) =>
  formulario.id || formulario.ariaLabel || [...formulario.elements].find(esBotonDeEnvio)?.textContent?.trim() || 'form';

export const tituloDe = (dialogo: Element | null | undefined) =>
  document.getElementById(dialogo?.getAttribute('aria-labelledby') ?? '')?.textContent?.trim() ?? '';

/** Gives the page's forms that nobody has tried, whether they show or not. */
export function sinProbar(probados: string[]): HTMLFormElement[] {
  const ids = probados.map((uno) => uno.replace(/ \(.*/, ''));
  return [...document.forms].filter((uno) => [...uno.elements].some(esBotonDeEnvio) && !ids.includes(nombreDe(uno)));
}

const EDITAR = 'button:is([aria-label^="Editar"], [title^="Editar"])';
const ABRE_UNO = /^(nuev|agreg|añad|crear|edit|program|registr)/i;

/** Tells whether all forms were tried, as far as the page's markup has them, also with a record in one. */
export const basta = (probados: string[]): boolean =>
  document.documentElement.dataset.portal !== 'velmar' && // there a form begins to exist when it opens
  !sinProbar(probados).length &&
  (!document.querySelector(EDITAR) || probados.some((uno) => uno.endsWith('(Editar)')));

const raices = (texto: string) => texto.toLowerCase().match(/\p{L}{5}/gu) ?? [];

/** Finds among these buttons those that are called like a form that nobody has tried, or lead to a record's. */
export function prometen<Boton extends { control: Element }>(botones: Boton[], probados: string[]): Boton[] {
  const buscados = sinProbar(probados).flatMap((uno) =>
    raices(`${nombreDe(uno)} ${tituloDe(uno.closest('[role$="dialog"]'))}`),
  );
  return botones.filter(
    ({ control }) =>
      ABRE_UNO.test(textoDe(control)) ||
      raices(`${control.id} ${textoDe(control)}`).some((uno) => buscados.includes(uno)),
  );
}

/** Takes the next form in hand that shows and was not tried. Gives its name: "Editar" is another matter than "Nuevo". */
export function tomarFormulario(probados: string[]): string | undefined {
  for (const formulario of aLaVista().querySelectorAll('form')) {
    const [verbo] = tituloDe(dialogoAbierto()).split(' ');
    const nombre = `${nombreDe(formulario)}${verbo && ` (${verbo})`}`;
    if (probados.includes(nombre) || !seVe(formulario) || !botonDe(formulario)) continue;
    if (!camposDe(formulario).length) continue;
    enMano = formulario;
    return nombre;
  }
  return undefined;
}

/** Days that read the same whichever way round the browser has day and month. */
const DIAS = ['08-08', '09-09', '10-10', '11-11', '12-12'];

/** Gives the fields of this kind before this one: what ends must come after what begins. */
const anteriores = (campo: Campo, clase: string) =>
  [...(campo.form?.querySelectorAll(clase) ?? [])].filter((uno) => uno.compareDocumentPosition(campo) & 4).length;

function diaPara(campo: HTMLInputElement): string {
  const { min, max } = campo;
  const ano = (max || min || new Date().toISOString()).slice(0, 4);
  const dias = DIAS.map((uno) => `${ano}-${uno}`).filter((uno) => (!min || uno >= min) && (!max || uno <= max));
  const dia = dias[anteriores(campo, '[type="date"]')] ?? dias.at(-1) ?? (min || max);
  return `${dia.slice(5, 7)}${dia.slice(8, 10)}${dia.slice(0, 4)}`;
}

export const TELEFONO = '5512345678';

function numeroPara({ dataset, placeholder, pattern }: HTMLInputElement): string {
  if (/\d{10}/.test(placeholder) || /\{10/.test(pattern)) return TELEFONO;
  return String(Math.min(Math.max(5, Number(dataset.desde ?? 1)), Number(dataset.hasta ?? 100)));
}

const TEXTOS: Record<string, string> = {
  email: 'persona@ejemplo.mx',
  password: 'Clave.1234',
  tel: TELEFONO,
  url: 'https://ejemplo.mx/',
};

export function teclasPara(campo: DeTexto, numeroDeControl: string): string {
  if (campo.getAttribute('minlength') === '18') return 'PEGA100909HDFRRNA5';
  if (/alumno|control|matrícula/i.test(etiquetaDe(campo))) return numeroDeControl;
  if (/correo/i.test(etiquetaDe(campo))) return 'persona@ejemplo.mx';
  if (campo.type in TEXTOS) return TEXTOS[campo.type] ?? '';
  if (campo instanceof HTMLTextAreaElement) return 'Con mucha prisa';
  if (campo.type === 'date') return diaPara(campo);
  if (campo.type === 'time') return `${10 + anteriores(campo, '[type="time"]')}00AM`;
  if (campo.matches('.flatpickr-input')) return `${10 + anteriores(campo, '.flatpickr-input')}00`;
  if (/numeric|decimal/.test(campo.inputMode) || campo.type === 'number') return numeroPara(campo);
  return 'Con prisa'.slice(0, Number(campo.getAttribute('maxlength') ?? 80));
}

function rellenoDe(campo: Campo, numeroDeControl: string): Omit<Relleno, 'campo'> | undefined {
  if (campo.type === 'radio') {
    const grupo = [...document.getElementsByName(campo.name)] as HTMLInputElement[];
    return grupo[0] === campo && !grupo.some((uno) => uno.checked) ? { tecla: 'Space' } : undefined;
  }
  if (campo.value || /checkbox|range|color/.test(campo.type)) return undefined;
  if (campo instanceof HTMLSelectElement) return { tecla: 'ArrowDown' };
  if (campo.type === 'file') return { archivo: `prisa${(campo as HTMLInputElement).accept.split(',')[0] || '.png'}` };
  if (campo.readOnly) return undefined;
  const teclas = teclasPara(campo, numeroDeControl);
  const seBusca = campo.type === 'search' && /usuario/i.test(etiquetaDe(campo));
  return seBusca
    ? { teclas: 'an', elige: true }
    : { teclas, seGuarda: campo.type !== 'search' && teclas !== numeroDeControl };
}

/** Goes on to the next field that is empty. Gives what to do there. */
export function irAlSiguiente(hechos: string[], numeroDeControl: string): Relleno | undefined {
  for (const campo of enMano ? camposDe(enMano) : []) {
    const nombre = etiquetaDe(campo);
    const relleno = hechos.includes(nombre) ? undefined : rellenoDe(campo, numeroDeControl);
    if (!relleno) continue;
    campo.focus();
    return { campo: nombre, ...relleno };
  }
  return undefined;
}

export const esTextoLibre = (campo: Campo): campo is DeTexto =>
  !(campo instanceof HTMLSelectElement) &&
  /^text/.test(campo.type) &&
  !campo.readOnly &&
  !campo.inputMode &&
  !campo.matches('[pattern], [minlength], .flatpickr-input, [role="combobox"]');

/** Goes to a text of a record, to write another. Gives which, or nothing where there is none. */
export function irAUnTexto(): string | undefined {
  const campo = enMano && camposDe(enMano).find(esTextoLibre);
  campo?.focus();
  campo?.select();
  return campo && etiquetaDe(campo);
}

const seLee = ({ type }: Campo) => !/checkbox|radio|file|range|color/.test(type);

const leer = (lugar: Element | undefined): Record<string, string> =>
  Object.fromEntries((lugar ? camposDe(lugar) : []).filter(seLee).map((uno) => [etiquetaDe(uno), uno.value]));

/** Gives what stands in the fields of the form in hand. */
export const loEscrito = () => leer(enMano);

/** Gives what stands in the fields of the open dialog, and its title. */
export function loAbierto(): Record<string, string> | undefined {
  const dialogo = dialogoAbierto();
  return dialogo && { dialog: tituloDe(dialogo), ...leer(dialogo) };
}

/** Says what the form has against being sent. */
export function reclamos(): string[] {
  return (enMano ? camposDe(enMano) : []).flatMap((uno) => {
    const dicho = document.getElementById(`${uno.id}-error`)?.textContent;
    return uno.ariaInvalid === 'true' && dicho ? `${etiquetaDe(uno)} has "${uno.value}": ${dicho}` : [];
  });
}

/** Brings an element into view, and gives its middle. */
export function centro(uno: Element | null | undefined): { x: number; y: number } | undefined {
  uno?.scrollIntoView({ block: 'center', behavior: 'instant' });
  const { left = 0, top = 0, width = 0, height = 0 } = uno?.getBoundingClientRect() ?? {};
  return width ? { x: left + width / 2, y: top + height / 2 } : undefined;
}

/** Places that a hasty person presses, whether they answer or not. */
export const LUGARES = {
  guardar: () => enMano && botonDe(enMano),
  respuesta: () => document.querySelector('.swal2-confirm'),
  texto: () => enMano && camposDe(enMano).find(({ type }) => /^(text|search|tel|email)/.test(type)),
  /** What opens the next record: a button like the one that was pressed last, or that one again. */
  otro: () => [...document.querySelectorAll('button')].filter((uno) => seMuestra(uno) && claseDe(uno) === abrio).at(-1),
  cancelar: () =>
    [...document.querySelectorAll('button')].find((uno) => /^cancelar$/i.test(textoDe(uno)) && seMuestra(uno)),
};

export const dondeEsta = (lugar: keyof typeof LUGARES) => centro(LUGARES[lugar]());
