import { html, nothing } from 'lit-html';
import { type Evento, pedirEventos } from '../../../runtime/datos/calendario';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { colorDelServidor } from '../../../runtime/grafica/grafica';
import { llenar } from '../tablero/llenar';
import { type DiaDelMes, proximosEventos, semanasDelMes, suspende } from './mes';

const MESES = 'Enero Febrero Marzo Abril Mayo Junio Julio Agosto Septiembre Octubre Noviembre Diciembre'.split(' ');
const DIAS = 'Dom Lun Mar Mié Jue Vie Sáb'.split(' ');
const AZUL = '#3B82F6';

const LEYENDA = [
  ['is-today', 'Hoy'],
  ['is-off', 'No laboral'],
  ['is-event', 'Evento'],
  ['is-weekend', 'Fin de semana'],
];

interface Mes {
  ahora: Date;
  eventos: Evento[];
}

/** Asks for this month's events. Without an answer the calendar shows its days alone. */
async function pedirMes(): Promise<Mes> {
  const ahora = enLaEscuela();
  const [ano, mes] = [ahora.getFullYear(), ahora.getMonth()];
  try {
    return { ahora, eventos: await pedirEventos(new Date(ano, mes, 1), new Date(ano, mes + 1, 0)) };
  } catch (error) {
    console.warn('[AdminDashboard] No se pudieron cargar eventos del calendario:', error);
    return { ahora, eventos: [] };
  }
}

const colorDe = ({ Color = '' }: Evento) => `--color:${colorDelServidor(Color) ?? AZUL}`;

function casilla(dia?: DiaDelMes) {
  if (!dia) return html`<td></td>`;
  const { numero, esHoy, esFinDeSemana, esInhabil, eventos } = dia;
  const [primero] = eventos;
  return html`
    <td class="${esFinDeSemana ? 'is-weekend' : ''} ${esInhabil ? 'is-off' : ''}" aria-current=${esHoy ? 'date' : nothing}
      title=${eventos.map(({ Titulo }) => Titulo).join(', ') || nothing}>${numero}${primero ? html`<i style=${colorDe(primero)}></i>` : ''}</td>`;
}

function proximo(evento: Evento) {
  const dia = parseFechaSegura(evento.Fecha_Inicio);
  return html`
    <li style=${colorDe(evento)}>
      <span class="fecha"><b>${dia?.getDate()}</b>${MESES[dia?.getMonth() ?? 0]?.slice(0, 3).toUpperCase()}</span>
      <div><b>${evento.Titulo}</b><p>${evento.Nombre_Tipo || evento.Tipo_Evento}</p></div>
      ${suspende(evento) ? html`<span class="text-xs text-bad-ink">No laboral</span>` : ''}
    </li>`;
}

function dibujar({ ahora, eventos }: Mes) {
  const proximos = proximosEventos(ahora, eventos);
  return html`
    <div class="mes-escolar">
      <header><h3>${MESES[ahora.getMonth()]} ${ahora.getFullYear()}</h3><a class="tesmor-btn is-quiet" href="/admin/calendario-escolar.html">Ver calendario completo</a></header>
      <div>
        <table>
          <thead><tr>${DIAS.map((dia) => html`<th scope="col">${dia}</th>`)}</tr></thead>
          <tbody>${semanasDelMes(ahora, eventos).map((semana) => html`<tr>${semana.map(casilla)}</tr>`)}</tbody>
        </table>
        <ul class="leyenda">${LEYENDA.map(([clase, texto]) => html`<li><i class=${clase}></i>${texto}</li>`)}</ul>
      </div>
      ${proximos.length ? html`<div><h4>Próximos eventos</h4><ul class="proximos">${proximos.map(proximo)}</ul></div>` : ''}
    </div>`;
}

export const cargarCalendario = () =>
  llenar({ id: 'calendar-container', pedir: pedirMes, dibujar, siFalla: 'No se pudo cargar el calendario.' });
