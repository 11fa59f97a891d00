// Shows what the open cash desk has taken so far.
import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { dosLineas } from '../../../runtime/dos-lineas';
import { escribir, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { sumarMontos } from '../../../runtime/formato/monto';
import { conMayuscula } from '../../../runtime/formato/palabras';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { cargarEn, recargar } from '../../../runtime/listas/cargar-en';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import {
  type MovimientoDeCaja,
  pedirReporteDeCaja,
  type ReporteDeCaja,
  type SesionDeCaja,
} from '../../comun/datos/cobranza/caja';
import { esEfectivo, type MetodoDeVentanilla, pedirMetodosEnUso } from '../../comun/datos/cobranza/metodos-pago';
import { alCargar } from '../../comun/datos/leer';
import { horaEscrita } from '../../comun/hora-escrita';

/** Session of the cash desk, with what it has taken so far. */
export interface Dia {
  sesion: SesionDeCaja;
  reporte: ReporteDeCaja;
  /** Amount that should lie in the drawer: the float and all that came in, slips of cards and transfers included. */
  esperado: number;
  /** What of it is notes and coins. */
  enEfectivo: number;
}

const COLUMNAS: Columna<MovimientoDeCaja>[] = [
  { titulo: 'Hora', celda: ({ hora }) => horaEscrita(hora) },
  {
    papel: 'nombre',
    titulo: 'Concepto',
    celda: ({ concepto, folio }) => dosLineas(concepto, folio && `Folio: ${folio}`),
  },
  { titulo: 'Alumno', celda: ({ alumno }) => alumno || '-' },
  { titulo: 'Método', celda: ({ metodo }) => insignia(metodo) },
  { papel: 'cifra', titulo: 'Monto', celda: ({ monto }) => `+${formatearMoneda(monto)}` },
  { papel: 'estado', titulo: 'Tipo', celda: () => insignia('Ingreso', 'ok') },
];

const SIN_MOVIMIENTOS = vacio({
  icon: icono('receipt_long'),
  title: 'Sin movimientos',
  description: 'Los pagos registrados aparecerán aquí',
  acciones: html`<a class="tesmor-btn" href="/admin/cobranza/registro-pago.html">${icono('payments')}Registrar pago</a>`,
});

let dia: Dia | undefined;

function sumarDia(sesion: SesionDeCaja, reporte: ReporteDeCaja, metodos: readonly MetodoDeVentanilla[]): Dia {
  const conEfectivo = ({ metodo: nombre }: MovimientoDeCaja) =>
    esEfectivo(metodos.find((uno) => uno.nombre === nombre) ?? { nombre });
  return {
    sesion,
    reporte,
    esperado: sumarMontos([sesion.fondo, reporte.ingresos]),
    enEfectivo: sumarMontos([sesion.fondo, ...reporte.pagos.filter(conEfectivo).map(({ monto }) => monto)]),
  };
}

/** Shows the figures; "—", not 0, where they aren't known. */
function ponerCifras() {
  escribir('ingresos', dia ? formatearMoneda(dia.reporte.ingresos) : '—');
  escribir('transacciones', dia?.reporte.operaciones ?? '—');
  escribir('saldo', dia ? formatearMoneda(dia.esperado) : '—');
  escribir('en-efectivo', dia ? formatearMoneda(dia.enEfectivo) : '—');
}

const escribirDia = formatoDeFecha('EEEE, d de MMMM de yyyy');

const fechaDe = ({ fecha }: SesionDeCaja): string =>
  conMayuscula(escribirDia(parseFechaSegura(fecha) ?? enLaEscuela()));

export const SIN_DIA = 'No se pudieron cargar los movimientos del día';

/** Shows what came in since the cash desk was opened. */
export async function cargarDia(sesion: SesionDeCaja): Promise<void> {
  dia = undefined;
  ponerCifras();
  escribir('dia', fechaDe(sesion));
  await cargarEn(
    porId('movimientos'),
    async () => {
      dia = undefined;
      const [reporte, metodos] = await Promise.all([
        alCargar(pedirReporteDeCaja(sesion.id), `${SIN_DIA}.`),
        pedirMetodosEnUso().catch(() => []), // their names have to do
      ]);
      dia = sumarDia(sesion, reporte, metodos);
      return reporte.pagos;
    },
    (pagos) => {
      ponerCifras();
      return pagos.length ? tabla({ columnas: COLUMNAS, filas: pagos, clave: ({ folio }) => folio }) : SIN_MOVIMIENTOS;
    },
  );
}

/** Asks again for the same session: payments are taken elsewhere meanwhile. Gives nothing where no answer comes. */
export async function actualizarDia(): Promise<Dia | undefined> {
  await recargar(porId('movimientos'));
  return dia;
}
