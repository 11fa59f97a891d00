import { render } from 'lit-html';
import { tiraDeCifras } from '../../src/runtime/cifras';
import { porId } from '../../src/runtime/elementos';
import { grafica } from '../../src/runtime/grafica/grafica';
import { cargarEn } from '../../src/runtime/listas/cargar-en';

const DIAS = ['lun', 'mar', 'mié', 'jue', 'vie'];

const pedirDias = async () => DIAS.map((dia, lugar) => ({ dia, presentes: [91, 88, 93, 84, 87][lugar] ?? 0 }));

export function iniciarGraficas(): void {
  render(
    tiraDeCifras([
      { leyenda: 'Presentes', valor: 1186, antes: [1128, 'ayer'], icono: 'check' },
      { leyenda: 'Retardos', valor: 80, antes: [80, 'ayer'], mejorMenos: true, icono: 'schedule' },
      { leyenda: 'Inasistencias', valor: 62, antes: [41, 'ayer'], mejorMenos: true, icono: 'close' },
      { leyenda: 'Asistencia', valor: 95, unidad: '%', antes: [94, 'ayer'] },
      { leyenda: 'Justificadas', valor: null },
    ]),
    porId('tira-de-cifras'),
  );
  void cargarEn(porId('grafica-tendencia'), pedirDias, (dias) =>
    grafica({
      tipo: 'lineas',
      nombres: dias.map(({ dia }) => dia),
      series: [{ nombre: 'Asistencia', valores: dias.map(({ presentes }) => presentes) }],
      unidad: '%',
      maximo: 100,
      meta: 80,
      valores: true,
    }),
  );
  render(
    grafica({
      tipo: 'barras',
      nombres: ['1 A', '1 B', '2 A', '3 B'],
      series: [
        { nombre: 'Plantel', valores: [94, 88, 90, 76] },
        { nombre: 'Clases', valores: [91, 82, 85, 71] },
      ],
      unidad: '%',
      maximo: 100,
    }),
    porId('grafica-grupos'),
  );
  render(
    grafica({
      tipo: 'anillo',
      partes: [
        { nombre: 'En sanitario', valor: 3 },
        { nombre: 'No entró a clase', valor: 5 },
        { nombre: 'Salida sin retorno', valor: 1 },
        { nombre: 'Tiempo excedido', valor: 2 },
      ],
      centro: ['11', 'Total'],
    }),
    porId('grafica-incidencias'),
  );
  render(
    grafica({
      tipo: 'apiladas',
      nombres: ['06:30', '07:00', '07:30', '08:00'],
      series: [
        { nombre: 'Puntuales', valores: [320, 610, 0, 0], color: 'ok' },
        { nombre: 'Con retardo', valores: [0, 0, 64, 16], color: 'warn' },
      ],
    }),
    porId('grafica-llegada'),
  );
  render(
    grafica({
      tipo: 'horizontales',
      nombres: ['Matemáticas III', 'Español III', 'Formación cívica y ética', 'Química'],
      series: [{ nombre: 'Asistencia', valores: [87.5, 92, 95, 71] }],
      unidad: '%',
      maximo: 100,
      meta: 80,
      valores: true,
    }),
    porId('grafica-materias'),
  );
  render(
    grafica({
      tipo: 'pastel',
      partes: [
        { nombre: 'QR', valor: 812 },
        { nombre: 'Huella', valor: 301 },
        { nombre: 'Manual', valor: 73 },
      ],
      valores: true,
    }),
    porId('grafica-metodos'),
  );
  render(
    grafica({
      tipo: 'radar',
      nombres: DIAS,
      series: [{ nombre: 'Asistencia', valores: [91, 88, 93, 84, 70] }],
      unidad: '%',
      maximo: 100,
    }),
    porId('grafica-semana'),
  );
  render(grafica({ tipo: 'barras', nombres: [], series: [] }), porId('grafica-vacia'));
  void cargarEn(
    porId('grafica-falla'),
    () => Promise.reject(new Error('No se pudo cargar la tendencia.')),
    () => '',
  );
}
