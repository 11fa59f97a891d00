import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { campoPorId, escribir, mostrar } from '../../../runtime/elementos';
import { formatearFecha, hoy } from '../../../runtime/formato/fecha';
import { leerFormulario } from '../../../runtime/formulario/campos';
import { cargarJuntos } from '../../../runtime/listas/cargar-juntos';
import { type Informe, pedirInforme, type TipoDeInforme } from '../../comun/datos/cobranza/ingresos';
import { alCargar } from '../../comun/datos/leer';
import { cargarVencido, detalleDe, olvidarHoja } from './detalle';
import { graficaDeIngresos, graficaDeMetodos } from './graficas';
import { hojaDeInforme } from './hoja';

/**
 * Fills in the days of the first report, this month's until today, unless others were chosen before this script came.
 */
export function ponerFechas(inicio = `${hoy().slice(0, 7)}-01`, fin = hoy()): void {
  campoPorId('fecha-inicio').value ||= inicio;
  campoPorId('fecha-fin').value ||= fin;
}

const POR: Record<TipoDeInforme, string> = { DIA: 'Por día', CONCEPTO: 'Por concepto', METODO: 'Por método' };

/** Asks for what the form says, and shows the chart that this kind of report fills. */
export async function generar(): Promise<void> {
  const { inicio = '', fin = '', tipo } = leerFormulario('filtros');
  if (!inicio || !fin) return mostrarNotificacion('Selecciona un rango de fechas', 'warning');
  const pedido = tipo as TipoDeInforme;
  const deQue = `${POR[pedido]}, del ${formatearFecha(inicio)} al ${formatearFecha(fin)}`;
  const [lugar, dibujar] =
    pedido === 'METODO' ? (['metodos', graficaDeMetodos] as const) : (['ingresos', graficaDeIngresos] as const);
  mostrar(true, 'graficas');
  mostrar(lugar === 'ingresos', 'por-ingresos');
  mostrar(lugar === 'metodos', 'por-metodos');
  escribir('ingresos-titulo', pedido === 'CONCEPTO' ? 'Ingresos por concepto' : 'Ingresos por día');
  olvidarHoja();
  await Promise.all([
    cargarVencido(),
    cargarJuntos(() => alCargar(pedirInforme(pedido, inicio, fin), 'Error al generar el reporte:'), {
      [lugar](informe: Informe) {
        escribir(`${lugar}-de-que`, deQue);
        return dibujar(informe);
      },
      detalle: (informe) => detalleDe(hojaDeInforme(informe, deQue)),
    }),
  ]);
}
