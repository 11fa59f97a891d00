import flatpickr from 'flatpickr';
import { Spanish } from 'flatpickr/dist/l10n/es.js';
import type { Instance } from 'flatpickr/dist/types/instance';
import { campoPorId } from '../../../runtime/elementos';
import {
  horaDeMinutos,
  leerHoraDeHorario,
  leerHoraEscrita,
  minutosDeHorario,
} from '../../../runtime/formato/hora-escolar';
import { leerAlTerminar } from '../../../runtime/formulario/calendario';
import { cederAlEscribir } from '../../../runtime/formulario/ceder-al-escribir';
import { lineaDe, mostrarMotivo } from '../../../runtime/formulario/motivo';

const comoFecha = (hora: string): Date =>
  hora ? new Date(2000, 0, 1, 0, minutosDeHorario(hora)) : new Date(Number.NaN);

const fondoDe = (elemento: Element): number => elemento.getBoundingClientRect().bottom;

/** Says what else is wrong with a time; an empty text lets it go. What is no time at all is objected to first. */
export function objetarHora(id: string, motivo: string): void {
  const lugar = campoPorId(id);
  if (!lugar.value || leerHoraEscrita(lugar.value)) lugar.setCustomValidity(motivo);
}

/**
 * Prepares a text field for a time of day, with the picker below it. It holds `HH:MM` once it is left, however that was
 * typed; what is no time stays there, and keeps the form back. Whoever wants to know of changes listens to its
 * `change`.
 */
export function prepararCampoHora(id: string): void {
  const lugar = campoPorId(id);
  cederAlEscribir(lugar);
  const dejarPasar = () => lugar.setCustomValidity('');
  lugar.addEventListener('input', dejarPasar);
  lugar.form?.addEventListener('reset', dejarPasar);
  leerAlTerminar(lugar, () => reloj);
  // The browser tells of what was typed: others, who hear of it next, find the time that it stands for.
  lugar.addEventListener('change', ({ isTrusted }) => {
    if (isTrusted) reloj.setDate(lugar.value, true);
  });
  /** Text that stood there before anybody typed: it is no typed time. */
  let alAbrir = '';
  const reloj: Instance = flatpickr(lugar, {
    locale: { ...Spanish, hourAriaLabel: 'Hora', minuteAriaLabel: 'Minuto' },
    enableTime: true,
    noCalendar: true,
    time_24hr: true,
    minuteIncrement: 1,
    dateFormat: 'H:i',
    allowInput: true,
    disableMobile: true,
    monthSelectorType: 'static', // the kit looks for its months where there are none
    static: true,
    animate: false, // else it would not stand yet where it is scrolled to
    parseDate(escrito) {
      const hora = leerHoraEscrita(escrito);
      return comoFecha(escrito === alAbrir ? hora : leerHoraDeHorario(hora));
    },
    onOpen() {
      alAbrir = lugar.value;
      // What is no time has been refused. Read again in the middle of a press, it would no longer give way to typing.
      if (!alAbrir || leerHoraEscrita(alAbrir)) reloj.setDate(alAbrir);
      const motivo = lineaDe(lugar);
      const baja = motivo?.textContent ? fondoDe(motivo) - fondoDe(lugar) : 0;
      reloj.calendarContainer.style.marginTop = `${baja}px`; // else it would cover what is wrong with the time
      reloj.calendarContainer.scrollIntoView({ block: 'nearest' });
    },
    errorHandler() {
      const escrito = lugar.value;
      // The kit empties the field next.
      queueMicrotask(() => {
        lugar.value = escrito;
        if (lugar === document.activeElement) lugar.select(); // what is typed next takes its place
        lugar.setCustomValidity(`“${escrito}” no es una hora. Escríbela como 07:30.`);
        mostrarMotivo(lugar);
      });
    },
  });
  // The kit selects the hour or the minutes that are pressed, for typing to replace them. Safari would drop that again.
  reloj.calendarContainer.addEventListener('mouseup', (evento) => evento.preventDefault());
  // At a press elsewhere the kit has its clock show the field's time again, and only then reads what was typed there.
  const seguirAlReloj = ({ type }: Event) => {
    const cifras = [...reloj.calendarContainer.querySelectorAll('input')];
    for (const una of cifras) una.value = una.value.slice(0, 2); // of "1530" the kit would take "30" for the hour
    const [hora = 0, minuto = 0] = cifras.map(({ valueAsNumber }) => valueAsNumber);
    if (Number.isNaN(hora + minuto)) return; // one is empty, to be written anew
    lugar.value = horaDeMinutos((hora % 24) * 60 + (minuto % 60));
    lugar.dispatchEvent(new Event(type, { bubbles: true }));
  };
  for (const suceso of ['input', 'change']) reloj.calendarContainer.addEventListener(suceso, seguirAlReloj);
}
