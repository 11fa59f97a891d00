import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { grafica } from '../../../runtime/grafica/grafica';
import type { Informe, RenglonDeInforme } from '../../comun/datos/cobranza/ingresos';

const diaCorto = formatoDeDia('dd MMM');

const nombreDe = ({ fecha, concepto, codigo }: RenglonDeInforme) => diaCorto(fecha) || concepto || codigo || 'N/A';

/** Draws what came in, day by day or concept by concept. */
export const graficaDeIngresos = ({ renglones }: Informe) =>
  grafica({
    tipo: 'lineas',
    unidad: '$',
    nombres: renglones.map(nombreDe),
    series: [{ nombre: 'Ingresos', valores: renglones.map(({ total }) => total) }],
    vacia: 'Sin ingresos en este periodo',
  });

export const graficaDeMetodos = ({ renglones }: Informe) =>
  grafica({
    tipo: 'anillo',
    unidad: '$',
    partes: renglones.map(({ metodo, total }) => ({ nombre: metodo || 'Otro', valor: total })),
    vacia: 'Sin ingresos en este periodo',
  });
