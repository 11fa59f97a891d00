import { render } from 'lit-html';
import { tiraDeCifras } from '../../src/runtime/cifras';
import { porId } from '../../src/runtime/elementos';
import { type Grafica, grafica } from '../../src/runtime/grafica/grafica';
import { cargarEn, recargar } from '../../src/runtime/listas/cargar-en';
import { escucharSegmentos } from '../../src/runtime/segmentos';

const DIAS = ['lun', 'mar', 'mié', 'jue', 'vie'];

const GRAFICAS: Record<string, Grafica> = {
  'grafica-tendencia': {
    tipo: 'lineas',
    nombres: DIAS,
    series: [{ nombre: 'Asistencia', valores: [91, 88, 93, 84, 87] }],
    unidad: '%',
    maximo: 100,
    valores: true,
  },
  'grafica-incidencias': {
    tipo: 'anillo',
    partes: [
      { nombre: 'En sanitario', valor: 3 },
      { nombre: 'No entró a clase', valor: 5 },
      { nombre: 'Salida sin retorno', valor: 1 },
      { nombre: 'Tiempo excedido', valor: 2 },
    ],
    centro: ['11', 'Total'],
  },
  'grafica-llegada': {
    tipo: 'apiladas',
    nombres: ['06:30', '07:00', '07:30', '08:00'],
    series: [
      { nombre: 'Puntuales', valores: [320, 610, 112, 0], color: 'ok' },
      { nombre: 'Con retardo', valores: [0, 0, 64, 16], color: 'warn' },
    ],
  },
  'grafica-materias': {
    tipo: 'horizontales',
    nombres: ['Matemáticas III', 'Español III', 'Formación cívica y ética', 'Química'],
    series: [{ nombre: 'Asistencia', valores: [87.5, 92, 95, 71] }],
    unidad: '%',
    maximo: 100,
    valores: true,
  },
  'grafica-metodos': {
    tipo: 'pastel',
    partes: [
      { nombre: 'QR', valor: 812 },
      { nombre: 'Huella', valor: 301 },
      { nombre: 'Manual', valor: 73 },
    ],
    valores: true,
  },
  'grafica-semana': {
    tipo: 'radar',
    nombres: DIAS,
    series: [{ nombre: 'Asistencia', valores: [91, 88, 93, 84, 70] }],
    unidad: '%',
    maximo: 100,
  },
  'grafica-alertas': {
    tipo: 'barras',
    nombres: DIAS,
    series: [
      { nombre: 'Críticas', valores: [2, 0, 1, 3, 1], color: 'bad' },
      { nombre: 'Advertencias', valores: [5, 4, 6, 2, 4], color: 'warn' },
      { nombre: 'Total', valores: [7, 4, 7, 5, 5], color: 1, linea: true },
    ],
  },
  'grafica-vacia': { tipo: 'barras', nombres: [], series: [] },
};

const ASISTENCIA: Record<string, number[][]> = {
  semana: [
    [94, 88, 90, 76],
    [91, 82, 85, 71],
  ],
  mes: [
    [92, 90, 87, 81],
    [88, 84, 80, 74],
  ],
};

/** Draws a chart whose period can be chosen. What is shown stays until the answer is there. */
function iniciarGrupos() {
  const lugar = porId('grafica-grupos');
  let periodo = 'semana';
  const pedirGrupos = async () => ASISTENCIA[periodo] ?? [];
  void cargarEn(lugar, pedirGrupos, ([plantel = [], clases = []]) =>
    grafica({
      tipo: 'barras',
      nombres: ['1 A', '1 B', '2 A', '3 B'],
      series: [
        { nombre: 'Plantel', valores: plantel },
        { nombre: 'Clases', valores: clases },
      ],
      unidad: '%',
      maximo: 100,
    }),
  );
  escucharSegmentos('periodo', (elegido) => {
    periodo = elegido;
    void recargar(lugar);
  });
}

export function iniciarGraficas(): void {
  render(
    tiraDeCifras([
      { leyenda: 'Presentes', valor: 1186, icono: 'check' },
      { leyenda: 'Retardos', valor: 80, icono: 'schedule' },
      { leyenda: 'Inasistencias', valor: 62, icono: 'close' },
      { leyenda: 'Asistencia', valor: 95, unidad: '%' },
      { leyenda: 'Justificadas', valor: null },
    ]),
    porId('tira-de-cifras'),
  );
  for (const [id, datos] of Object.entries(GRAFICAS)) render(grafica(datos), porId(id));
  iniciarGrupos();
  void cargarEn(porId('grafica-espera'), () => new Promise(() => {}), String);
  void cargarEn(porId('grafica-falla'), () => Promise.reject(new Error('No se pudo cargar la tendencia.')), String);
}
