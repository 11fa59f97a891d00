import flatpickr from 'flatpickr';
import { Spanish } from 'flatpickr/dist/l10n/es.js';
import type { Instance } from 'flatpickr/dist/types/instance';
import { mostrarNotificacion } from '../avisos/notificacion';
import { campoPorId } from '../elementos';
import { hoy } from '../formato/fecha';
import { cederAlEscribir } from './ceder-al-escribir';

/** A field's calendar. It holds a day as `2026-10-13`, or an empty text. */
interface Calendario {
  dia: () => string;
  /** Sets the day; an empty text takes it away. `alElegir` is not called: it hears of people's choices only. */
  poner: (dia: string) => void;
}

interface OpcionesCalendario {
  /** Chosen from the start. */
  dia?: string;
  alElegir?: (dia: string) => void;
}

const FORMAS = [
  /^(?<ano>\d{4})-(?<mes>\d\d?)-(?<dia>\d\d?)$/,
  /^(?<dia>\d\d?)(?<entre>[-/.])(?<mes>\d\d?)(\k<entre>(?<ano>\d{4}|\d\d))?$/,
];

/**
 * Has the kit read what was typed at Enter and Escape, and close. Called before the kit listens: with it Escape would
 * reach the dialog, and Enter would take the focus from the field.
 */
export function leerAlTerminar(lugar: HTMLInputElement, kit: () => Instance): void {
  lugar.addEventListener('keydown', (evento) => {
    if (evento.key === 'Escape' && kit().isOpen) evento.preventDefault();
    else if (evento.key !== 'Enter') return;
    evento.stopImmediatePropagation();
    if (evento.key === 'Enter') kit().close(); // as after a press on a day: that chooses, Escape only reads
    kit().setDate(lugar.value, true);
    kit().close();
    lugar.select(); // what is typed next takes its place
  });
}

/** Gives the year of a month without one. People look back: in January, December is last year's. */
function anoDe(mes: number): number {
  const [este = 0, actual = 0] = hoy().split('-').map(Number);
  return mes > actual ? este - 1 : este;
}

/** Reads a day as the field shows it, or as people write it: 13/10/2026, 13/10/26, 13/10. Gives nothing for 31/02. */
export function leerDiaEscrito(escrito: string): Date | undefined {
  const partes = FORMAS.map((forma) => escrito.trim().match(forma)?.groups).find(Boolean);
  if (!partes) return undefined;
  const mes = Number(partes.mes);
  const ano = partes.ano ? Number(partes.ano.padStart(4, '20')) : anoDe(mes);
  const fecha = new Date(ano, mes - 1, Number(partes.dia));
  return fecha.getMonth() === mes - 1 ? fecha : undefined;
}

/**
 * Opens a calendar below a text field, where a day can be typed, too. The browser's own date fields would write the day
 * as the device does.
 */
export function prepararCalendario(id: string, { dia = '', alElegir }: OpcionesCalendario = {}): Calendario {
  const lugar = campoPorId(id);
  let elegido = dia;
  const elegir = () => {
    elegido = lugar.value;
    alElegir?.(elegido);
  };
  const notarCambio = () => lugar.value !== elegido && elegir();

  cederAlEscribir(lugar);
  if (matchMedia('(pointer: coarse)').matches) lugar.inputMode = 'none'; // the keyboard would cover the calendar
  leerAlTerminar(lugar, () => calendario);
  const calendario: Instance = flatpickr(lugar, {
    locale: { ...Spanish, monthAriaLabel: 'Mes', yearAriaLabel: 'Año' },
    dateFormat: 'Y-m-d',
    defaultDate: dia,
    allowInput: true,
    disableMobile: true,
    static: lugar.closest('[role="dialog"]') !== null, // else it would lie outside of what holds the focus
    parseDate(escrito) {
      const fecha = leerDiaEscrito(escrito);
      if (!fecha) mostrarNotificacion(`“${escrito}” no es una fecha. Escríbela como 13/10/2026.`, 'warning');
      return fecha ?? leerDiaEscrito(elegido) ?? new Date(Number.NaN);
    },
    errorHandler() {}, // the field is emptied, as it was
    // A pressed day and Enter close the calendar first. They count also where the same day stood there already.
    onChange: (_, ahora, { isOpen }) => (ahora && !isOpen ? elegir() : notarCambio()),
    onClose: () => queueMicrotask(notarCambio), // a press elsewhere takes what was typed, and calls it no change
  });
  return {
    dia: () => lugar.value,
    poner(otro) {
      calendario.setDate(otro);
      elegido = lugar.value;
    },
  };
}
