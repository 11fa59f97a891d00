import flatpickr from 'flatpickr';
import { Spanish } from 'flatpickr/dist/l10n/es.js';
import { campo } from '../elementos';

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

/** Opens a calendar below a text field. The browser's own date fields would write the day as the device does. */
export function prepararCalendario(id: string, { dia, alElegir }: OpcionesCalendario = {}): Calendario {
  const lugar = campo(id);
  const calendario = flatpickr(lugar, {
    locale: { ...Spanish, monthAriaLabel: 'Mes', yearAriaLabel: 'Año' },
    dateFormat: 'Y-m-d',
    defaultDate: dia,
    disableMobile: true,
    static: lugar.closest('[role="dialog"]') !== null, // else it would lie outside of what holds the focus
    onChange: (_, elegido) => alElegir?.(elegido),
  });
  return { dia: () => lugar.value, poner: (otro) => calendario.setDate(otro) };
}
