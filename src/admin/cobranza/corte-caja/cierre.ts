// The cash cut: the drawer is counted, and the session ends.
import { html, render } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { leerMonto, sumarMontos } from '../../../runtime/formato/monto';
import { llenarFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { unaVez } from '../../../runtime/peticiones/una-vez';
import { cerrarCaja, pedirCortes, type SesionDeCaja } from '../../comun/datos/cobranza/caja';
import { alCargar } from '../../comun/datos/leer';
import { cederAlEscribir } from '../comun/ceder';
import { actualizarDia, type Dia, SIN_DIA } from './movimientos';

/** Up to a cent nobody asks where it went. */
const TOLERANCIA = 0.01;

const lineas = (pares: readonly (readonly [nombre: string, valor: string | number])[], clase = '') => html`
  <dl class="grid gap-2 ${clase}">${pares.map(([nombre, valor]) => html`<div class="flex justify-between gap-4"><dt>${nombre}</dt><dd class="num">${valor}</dd></div>`)}</dl>`;

let dia: Dia | undefined;

const contado = () => leerMonto(campo('contado').value) ?? 0;
const diferencia = ({ esperado }: Dia) => sumarMontos([contado(), -esperado]);

function ponerDiferencia() {
  const cuanto = dia ? diferencia(dia) : 0;
  const aviso = html`
    <p class="tesmor-notice justify-between ${cuanto > 0 ? 'is-ok' : 'is-bad'}">
      <span>${cuanto > 0 ? 'Sobrante:' : 'Faltante:'}</span> <strong class="num">${formatearMoneda(Math.abs(cuanto))}</strong>
    </p>`;
  render(Math.abs(cuanto) > TOLERANCIA ? aviso : '', porId('diferencia'));
}

/** Sums up all that was paid until now; without that nobody can tell what should be there. */
async function sumarDia(): Promise<Dia | undefined> {
  const ahora = await actualizarDia();
  if (!ahora) {
    mostrarNotificacion(SIN_DIA, 'warning');
    return undefined;
  }
  dia = ahora;
  const { sesion, reporte, esperado } = dia;
  render(
    html`<h3 class="mb-2 font-bold">Resumen del día</h3>${lineas(
      [
        ['Monto inicial:', formatearMoneda(sesion.fondo)],
        ['Ingresos:', `+${formatearMoneda(reporte.ingresos)}`],
        ['Egresos:', '-$0.00'],
        ['Saldo esperado:', formatearMoneda(esperado)],
      ],
      '*:last:border-t *:last:border-line *:last:pt-2 *:last:font-bold',
    )}`,
    porId('resumen'),
  );
  ponerDiferencia();
  return dia;
}

async function preguntar(): Promise<boolean> {
  const ahora = await sumarDia();
  if (!ahora) return false;
  return confirmar({
    titulo: '¿Cerrar la caja?',
    contenido: lineas([
      ['Saldo esperado:', formatearMoneda(ahora.esperado)],
      ['Efectivo contado:', formatearMoneda(contado())],
      ['Diferencia:', formatearMoneda(Math.abs(diferencia(ahora)))],
      ['Transacciones:', ahora.reporte.operaciones],
    ]),
    confirmar: 'Sí, cerrar caja',
  });
}

const cerrar = (sesion: SesionDeCaja, efectivo: number, observaciones: string) =>
  unaVez(cerrarCaja(sesion, efectivo, observaciones), async () =>
    (await pedirCortes()).some((corte) => corte.id === sesion.id && corte.efectivo === efectivo) ? '' : undefined,
  );

/** `alCerrar` shows how the cash desk stands then, also after a refusal: somebody else may have closed it. */
export function prepararCierre(alCerrar: () => unknown): void {
  const panel = prepararPanel('cierre');
  cederAlEscribir(campo('contado'), () => dia !== undefined && contado() === dia.esperado);
  campo('contado').addEventListener('input', ponerDiferencia);
  boton('cerrar-caja').addEventListener('click', ({ currentTarget }) =>
    conEspera(currentTarget as HTMLButtonElement, 'Sumando...', async () => {
      const ahora = await sumarDia();
      if (!ahora) return;
      llenarFormulario('cierre-datos', { contado: ahora.esperado.toFixed(2) });
      ponerDiferencia();
      panel.abrir();
    }),
  );
  prepararFormulario('cierre-datos', {
    mientras: 'Cerrando...',
    antes: preguntar,
    async guardar({ observaciones = '' }) {
      if (!dia) return;
      try {
        await alCargar(cerrar(dia.sesion, contado(), observaciones), 'Error al cerrar caja:');
      } finally {
        void alCerrar();
      }
      panel.cerrar();
      mostrarNotificacion('Caja cerrada correctamente', 'success');
    },
  });
}
