import { html } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import { type Color, grafica } from '../../runtime/grafica/grafica';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { escucharSegmentos } from '../../runtime/segmentos';
import { type Periodo, pedirEstadisticas } from '../comun/datos/asistencia-clases';

const LUGAR = 'estadisticas';
const TITULOS = { semana: 'Última Semana', mes: 'Último Mes' };
const MIENTRAS = {
  semana: 'Cargando estadísticas - Última semana...',
  mes: 'Cargando estadísticas - Último mes...',
};

const SERIES: [campo: 'asistencias' | 'parciales' | 'faltas', nombre: string, total: string, color: Color][] = [
  ['asistencias', 'Asistencias Completas', 'Asistencias completas', 'ok'],
  ['parciales', 'Asistencias Parciales', 'Asistencias parciales', 1],
  ['faltas', 'Faltas', 'Faltas acumuladas', 'bad'],
];

function dibujar({ periodo, totales, estadisticas }: Awaited<ReturnType<typeof pedirEstadisticas>>) {
  const detalle = ({ nombre, valor, lugar }: { nombre: string; valor: number; lugar: number }) => {
    const suma = SERIES.reduce((todas, [campo]) => todas + (estadisticas[lugar]?.[campo] ?? 0), 0);
    return [`${nombre}: ${escribirCifra(valor)}`, `${suma ? ((valor / suma) * 100).toFixed(1) : 0}% del total`];
  };
  return html`
    <h3 class="text-sm font-semibold">Estadísticas de Asistencia - ${TITULOS[periodo]}</h3>
    ${grafica({
      id: 'estadisticas-chart',
      tipo: 'barras',
      nombres: estadisticas.map((una) => una.periodo),
      series: SERIES.map(([campo, nombre, , color]) => ({
        nombre,
        color,
        valores: estadisticas.map((una) => una[campo]),
      })),
      detalle,
    })}
    <div class="mt-4">
      ${tiraDeCifras(SERIES.map(([campo, , leyenda]) => ({ leyenda, valor: totales[campo] })))}
    </div>`;
}

export function cargarEstadisticas(): Promise<void> {
  let elegido: Periodo = 'semana';
  escucharSegmentos('periodo', (valor) => {
    if (valor === elegido) return;
    elegido = valor === 'mes' ? 'mes' : 'semana';
    porId(LUGAR).dataset.mientras = MIENTRAS[elegido];
    void recargar(porId(LUGAR));
  });
  return cargarEn(porId(LUGAR), () => pedirEstadisticas(elegido), dibujar);
}
