import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, campoPorId, escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { hoy } from '../../runtime/formato/fecha';
import { prepararCalendario } from '../../runtime/formulario/calendario';
import { seguirReloj } from '../../runtime/reloj-pagina';

const fechaLarga = formatoDeFecha('EEEE, d de MMMM de yyyy');
/** The day that was chosen last. It counts while there is no range. */
let dia = hoy();
/** Day that the page takes for today: it may stay open overnight. */
let fechaDeHoy = dia;

/** Gives the days to ask for: the range among the filters, else the single day. */
export const diasDe = (desde?: string, hasta?: string) => ({ fechaInicio: desde || dia, fechaFin: hasta || dia });

/** Writes a range into the filters' hidden fields, or takes it away. */
function ponerRango(desde: string, hasta: string) {
  campoPorId('rango-desde').value = desde;
  campoPorId('rango-hasta').value = hasta;
  campoPorId('fecha').placeholder = desde ? `Rango: ${desde} a ${hasta}` : 'Seleccionar fecha';
  botonPorId('elegir-rango').setAttribute('aria-pressed', String(desde !== ''));
}

/**
 * Prepares the choice of a day or a range: either takes the other's place, and asks for the list. After midnight
 * today's list becomes the new day's, so that no mark lands on a day that has passed unseen.
 */
export function prepararFechas(alElegir: () => unknown, alPasarElDia: () => unknown): void {
  const unDia = prepararCalendario('fecha', {
    dia,
    alElegir(elegido) {
      dia = elegido || hoy();
      unDia.poner(dia);
      ponerRango('', '');
      alElegir();
    },
  });
  const inicio = prepararCalendario('fecha-inicio');
  const fin = prepararCalendario('fecha-fin');
  const panel = prepararPanel('rango');

  function aplicar() {
    const [desde, hasta] = [inicio.dia(), fin.dia()];
    if (!desde || !hasta) return mostrarNotificacion('Selecciona una fecha de inicio y una de fin.', 'warning');
    if (desde > hasta)
      return mostrarNotificacion('La fecha de inicio no puede ser mayor que la fecha de fin.', 'warning');
    unDia.poner('');
    ponerRango(desde, hasta);
    panel.cerrar();
    alElegir();
  }
  porId('filtros').addEventListener('reset', () => {
    ponerRango('', '');
    setTimeout(() => unDia.poner(dia)); // the day is no filter: it stays
  });
  botonPorId('elegir-rango').addEventListener('click', panel.abrir);
  botonPorId('aplicar-rango').addEventListener('click', aplicar);

  function seguirElDia() {
    escribir('hoy', fechaLarga(enLaEscuela()));
    const anterior = fechaDeHoy;
    fechaDeHoy = hoy();
    if (fechaDeHoy === anterior || dia !== anterior) return;
    dia = fechaDeHoy;
    if (campoPorId('rango-desde').value) return;
    unDia.poner(dia);
    alPasarElDia();
  }
  seguirElDia();
  seguirReloj(seguirElDia);
}
