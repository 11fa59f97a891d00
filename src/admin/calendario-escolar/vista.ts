import { Calendar, type EventSourceFuncInfo } from 'fullcalendar';
import cuadricula from 'fullcalendar/daygrid';
import pulsaciones from 'fullcalendar/interaction';
import lista from 'fullcalendar/list';
import enEspanol from 'fullcalendar/locales/es';
import aspecto from 'fullcalendar/themes/classic';
import { nothing, render } from 'lit-html';
import { fallo } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { cederElPaso } from '../../runtime/inicio/documento';
import { soloLaUltima } from '../../runtime/la-ultima';
import { escucharSegmentos } from '../../runtime/segmentos';
import { pedirCuadricula } from '../comun/datos/calendario';

interface Acciones {
  alElegirDia: (dia: string) => unknown;
  alElegirEvento: (id: string) => unknown;
}

export function mostrarCalendario({ alElegirDia, alElegirEvento }: Acciones) {
  const preguntar = soloLaUltima();

  async function pedirEventos(inicio: string, fin: string) {
    const esLaUltima = preguntar();
    const avisar = (aviso: unknown) => esLaUltima() && render(aviso, porId('aviso-eventos'));
    try {
      const eventos = await pedirCuadricula(inicio, fin);
      avisar(nothing);
      return eventos;
    } catch (error) {
      avisar(fallo(mensajeDe(error), recargar));
      throw error;
    }
  }

  const calendario = new Calendar(porId('calendario'), {
    plugins: [cuadricula, lista, pulsaciones, aspecto],
    locale: enEspanol,
    initialView: 'dayGridMonth',
    headerToolbar: false,
    height: 'auto',
    blockEventClass: 'en-cuadricula',
    listItemEventTimeClass: 'hidden', // all of them last all day
    dayMaxEvents: 3,
    // A phone has room for the weekdays' first letters alone.
    views: { dayGridWeek: { titleFormat: { day: 'numeric', month: 'short', year: 'numeric' } } },
    events: ({ startStr, endStr }: EventSourceFuncInfo) => pedirEventos(startStr, endStr),
    eventDidMount: ({ el, event }) => {
      el.title = event.extendedProps.descripcion;
    },
    datesSet: ({ view }) => escribir('mes', view.title),
    eventClick: ({ event }) => alElegirEvento(event.id),
    dateClick: ({ dateStr }) => alElegirDia(dateStr),
  });
  const recargar = () => calendario.refetchEvents();
  botonPorId('mes-anterior').addEventListener('click', () => calendario.prev());
  botonPorId('mes-siguiente').addEventListener('click', () => calendario.next());
  botonPorId('ir-a-hoy').addEventListener('click', () => calendario.today());
  escucharSegmentos('vista', (vista) => calendario.changeView(vista));
  void cederElPaso().then(() => calendario.render()); // drawing a month takes a phone long
  return { recargar };
}
