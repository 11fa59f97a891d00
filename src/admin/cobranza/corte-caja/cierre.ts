// The cash cut: the drawer is counted, and the session ends.
import { html, render } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, campoPorId, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { leerMonto, sumarMontos } from '../../../runtime/formato/monto';
import { llenarFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { recargar } from '../../../runtime/listas/cargar-en';
import { crearUnico } from '../../../runtime/una-vez/crear';
import { cerrarCaja, pedirCortes, type SesionDeCaja } from '../../comun/datos/cobranza/caja';
import { alCargar } from '../../comun/datos/leer';
import { avisoDeDiferencia, diferenciaDe } from '../comun/diferencia';
import { actualizarDia, type Dia, SIN_DIA } from './movimientos';
import { olvidarSesion } from './sesion';

const lineas = (pares: readonly (readonly [nombre: string, valor: string | number])[], clase = '') => html`
  <dl class="grid gap-2 ${clase}">${pares.map(([nombre, valor]) => html`<div class="flex justify-between gap-4"><dt>${nombre}</dt><dd class="num">${valor}</dd></div>`)}</dl>`;

/** The day as it was when the panel was opened, and as it is now. */
let alAbrir: Dia | undefined;
let dia: Dia | undefined;
/** Set once somebody has typed what lies in the drawer. Until then the page fills in what should. */
let loContaron = false;

const contado = () => leerMonto(campoPorId('contado').value) ?? 0;

const ponerDiferencia = () => render(dia ? avisoDeDiferencia(contado(), dia.esperado) : '', porId('diferencia'));

/** Tells of payments that were taken at the window while the drawer was counted. */
function novedad() {
  const pagos = (dia?.reporte.operaciones ?? 0) - (alAbrir?.reporte.operaciones ?? 0);
  if (!dia || !alAbrir || pagos <= 0) return '';
  const entraron = pagos === 1 ? 'Entró un pago' : `Entraron ${pagos} pagos`;
  const monto = formatearMoneda(sumarMontos([dia.esperado, -alAbrir.esperado]));
  return html`
    <p class="tesmor-notice is-warn mb-4">${entraron} por ${monto} mientras cerrabas la caja.${loContaron ? ' Revisa si ya lo contaste.' : ''}</p>`;
}

function ponerDia({ sesion, reporte, esperado, enEfectivo }: Dia) {
  if (!loContaron) campoPorId('contado').value = esperado.toFixed(2);
  render(
    html`${novedad()}<h3 class="mb-2 font-bold">Resumen del día</h3>${lineas(
      [
        ['Monto inicial:', formatearMoneda(sesion.fondo)],
        ['Ingresos:', `+${formatearMoneda(reporte.ingresos)}`],
        ['Egresos:', '-$0.00'],
        ['Saldo esperado:', formatearMoneda(esperado)],
      ],
      '*:last:border-t *:last:border-line *:last:pt-2 *:last:font-bold',
    )}
      <p class="mt-2">En el cajón debe haber <strong class="num">${formatearMoneda(enEfectivo)}</strong> en efectivo.</p>`,
    porId('resumen'),
  );
  ponerDiferencia();
}

/** Sums up all that was paid until now. Gives nothing where that fails: nobody can tell then what should be there. */
async function sumarDia(): Promise<Dia | undefined> {
  const ahora = await actualizarDia();
  if (!ahora) {
    mostrarNotificacion(SIN_DIA, 'warning');
    return undefined;
  }
  dia = ahora;
  alAbrir ??= ahora;
  ponerDia(ahora);
  return ahora;
}

const confirmarCierre = ({ esperado, reporte }: Dia) =>
  confirmar({
    titulo: '¿Cerrar la caja?',
    texto: `¿Cerrar la caja con ${formatearMoneda(contado())}?`, // where the dialog kit did not load
    contenido: html`${novedad()}${lineas([
      ['Saldo esperado:', formatearMoneda(esperado)],
      ['Efectivo contado:', formatearMoneda(contado())],
      diferenciaDe(contado(), esperado) ?? ['Diferencia:', formatearMoneda(Math.abs(contado() - esperado))],
      ['Transacciones:', reporte.operaciones],
    ])}`,
    confirmar: 'Sí, cerrar caja',
  });

/** Asks whether to close the cash desk, and asks anew where a payment comes in while somebody reads the question. */
async function preguntar(): Promise<boolean> {
  const antes = await sumarDia();
  if (!antes || !(await confirmarCierre(antes))) return false;
  const ahora = await sumarDia();
  return ahora !== undefined && (ahora.esperado === antes.esperado || preguntar());
}

const cerrar = (sesion: SesionDeCaja, efectivo: number, observaciones: string) =>
  crearUnico({
    que: ['corte', sesion.id, efectivo, observaciones],
    hay: async () => (await pedirCortes()).some((corte) => corte.id === sesion.id && corte.efectivo === efectivo),
    hacer: () => cerrarCaja(sesion, efectivo, observaciones),
  });

/** Prepares the cash cut. `revisar` shows the cash desk anew after a refusal: somebody else may have closed it. */
export function prepararCierre(revisar: () => unknown): void {
  const panel = prepararPanel('cierre');
  campoPorId('contado').addEventListener('input', () => {
    loContaron = true;
    ponerDiferencia();
  });
  botonPorId('cerrar-caja').addEventListener('click', ({ currentTarget }) =>
    conEspera(currentTarget as HTMLButtonElement, 'Sumando...', async () => {
      llenarFormulario('cierre-datos');
      loContaron = false;
      alAbrir = undefined;
      if (await sumarDia()) panel.abrir();
    }),
  );
  prepararFormulario('cierre-datos', {
    mientras: 'Cerrando...',
    antes: preguntar,
    async guardar({ observaciones = '' }) {
      if (!alAbrir) return;
      try {
        await alCargar(cerrar(alAbrir.sesion, contado(), observaciones), 'Error al cerrar caja:');
      } catch (error) {
        void revisar();
        throw error;
      }
      panel.cerrar();
      mostrarNotificacion('Caja cerrada correctamente', 'success');
      olvidarSesion();
      void recargar(porId('historial'));
    },
  });
}
