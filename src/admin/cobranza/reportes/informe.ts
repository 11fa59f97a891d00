import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { campo, escribir, mostrar } from '../../../runtime/elementos';
import { formatearFecha, hoy } from '../../../runtime/formato/fecha';
import { leerFormulario } from '../../../runtime/formulario/campos';
import { cargarJuntos } from '../../../runtime/listas/cargar-juntos';
import { type Informe, pedirInforme, type TipoDeInforme } from '../../comun/datos/cobranza/ingresos';
import { alCargar } from '../../comun/datos/leer';
import { cargarVencido, detalleDe, olvidarHoja } from './detalle';
import { graficaDeIngresos, graficaDeMetodos } from './graficas';
import { hojaDeInforme } from './hoja';

/** Fills in the first of this month and today, unless other days were chosen before this script came. */
export function ponerFechas(): void {
  const dia = hoy();
  campo('fecha-inicio').value ||= `${dia.slice(0, 7)}-01`;
  campo('fecha-fin').value ||= dia;
}

const POR: Record<TipoDeInforme, string> = { DIA: 'Por día', CONCEPTO: 'Por concepto', METODO: 'Por método' };

/** Asks for what the form says. The chart that this kind of report doesn't fill stays, under the days that it is about. */
export async function generar(): Promise<void> {
  const { inicio = '', fin = '', tipo } = leerFormulario('filtros');
  if (!inicio || !fin) return mostrarNotificacion('Selecciona un rango de fechas', 'warning');
  const pedido = tipo as TipoDeInforme;
  const deQue = `${POR[pedido]}, del ${formatearFecha(inicio)} al ${formatearFecha(fin)}`;
  const [lugar, dibujar] =
    pedido === 'METODO' ? (['metodos', graficaDeMetodos] as const) : (['ingresos', graficaDeIngresos] as const);
  mostrar(true, 'graficas');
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
