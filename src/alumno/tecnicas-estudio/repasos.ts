import { html, render } from 'lit-html';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { hoy, parseFechaSegura } from '../../runtime/formato/fecha';

const PASOS = [
  { dias: 1, nombre: 'Repaso 1 (+24h)', accion: 'Recuperación inicial sin apuntes' },
  { dias: 3, nombre: 'Repaso 2 (+3 días)', accion: 'Consolidación de vacíos' },
  { dias: 7, nombre: 'Repaso 3 (+7 días)', accion: 'Fortalecimiento sináptico' },
  { dias: 14, nombre: 'Repaso 4 (+14 días)', accion: 'Prueba de aplicación práctica' },
  { dias: 30, nombre: 'Repaso 5 (+30 días)', accion: 'Transferencia permanente' },
];

const escribirDia = formatoDeFecha('EEE, d MMM');

/** Gives the days for reviewing what was first studied on a day. They are calendar days: some have 23 or 25 hours. */
const repasosDe = (primera: Date) =>
  PASOS.map(({ dias, ...paso }) => ({
    ...paso,
    dia: escribirDia(new Date(primera.getFullYear(), primera.getMonth(), primera.getDate() + dias)),
  }));

export function prepararRepasos(): void {
  const fecha = campoPorId('sr-input-date');
  const calcularCronograma = () => {
    const primera = parseFechaSegura(fecha.value);
    if (!primera) return;
    const pasos = repasosDe(primera).map(
      ({ dia, nombre, accion }) =>
        html`<li class="py-2.5 pr-3"><span class="key text-sm">${dia}</span><strong>${nombre}</strong><span class="block text-sm text-ink-2">${accion}</span></li>`,
    );
    render(pasos, porId('sr-results-timeline'));
  };
  const ponerHoy = () => {
    fecha.value = hoy();
    calcularCronograma();
  };
  fecha.addEventListener('input', calcularCronograma);
  botonPorId('btn-calcular-sr').addEventListener('click', calcularCronograma);
  botonPorId('btn-calc-sr-reset').addEventListener('click', ponerHoy);
  ponerHoy();
}
