import { escribirCifra } from '../../runtime/formato/cifra';
import { type Color, grafica } from '../../runtime/grafica/grafica';
import { porcentajeDe } from '../../runtime/grafica/tipos';
import { cargarJuntos } from '../../runtime/listas/cargar-juntos';
import { type Cobranza, pedirCobranza } from '../comun/datos/cobranza/ingresos';

const COLORES: Color[] = ['#10b981', '#519BE9', '#8b5cf6', '#f59e0b', '#ec4899', '#06b6d4', '#64748b'];

const SIN_DIAS = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie', 'Sáb', 'Hoy'].map((nombre) => ({ nombre, total: 0 }));

function porConcepto({ conceptos }: Cobranza) {
  const total = conceptos.reduce((suma, uno) => suma + uno.total, 0);
  return grafica({
    id: 'chart-conceptos',
    tipo: 'anillo',
    unidad: '$',
    partes: conceptos.map(({ nombre, total: valor }, lugar) => ({
      nombre: `${nombre} (${Math.round(porcentajeDe(valor, total))}%)`,
      valor,
      color: COLORES[lugar % COLORES.length],
    })),
    vacia: 'Sin transacciones por concepto en este periodo',
  });
}

function porDia({ dias }: Cobranza) {
  const puestos = dias.length ? dias : SIN_DIAS;
  return grafica({
    id: 'chart-tendencia',
    tipo: 'barras',
    nombres: puestos.map(({ nombre }) => nombre),
    series: [{ nombre: 'Ingresos ($)', valores: puestos.map(({ total }) => total), color: '#519BE9' }],
    unidad: '$',
    detalle: ({ valor }) => `Recaudación: ${escribirCifra(valor)}`,
  });
}

/** Draws how the month's income is made up, and how the week went. */
export const cargarGraficas = (): Promise<void> =>
  cargarJuntos(pedirCobranza, { conceptos: porConcepto, tendencia: porDia });
