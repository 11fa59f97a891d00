import { html } from 'lit-html';
import { tiraDeCifras } from '../../../runtime/cifras';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { redondear } from '../../../runtime/formato/redondear';
import { conMiles } from '../../../runtime/formato/texto';
import { type GraficaConEjes, grafica } from '../../../runtime/grafica/grafica';
import { type EstadisticasDeCalificaciones, pedirEstadisticasDeCalificaciones } from '../../comun/datos/calificaciones';
import { llenar } from '../tablero/llenar';

/** Longest name of a subject: longer ones leave no room for the bars. */
const LETRAS = 20;

const acortar = (materia: string) => (materia.length > LETRAS ? `${materia.slice(0, LETRAS)}…` : materia);

const delTotal = (parte?: number, total?: number) =>
  parte !== undefined && total ? `${escribirPorcentaje((parte / total) * 100)} del total` : '';

const cifras = ({ periodo, promedio, calificados, alumnos, reprobados }: EstadisticasDeCalificaciones) =>
  tiraDeCifras([
    {
      valor: promedio === undefined ? undefined : redondear(promedio).toFixed(1),
      leyenda: 'Promedio general',
      detalle: periodo || 'Período activo',
    },
    {
      valor: `${conMiles(calificados ?? '—')} / ${conMiles(alumnos ?? '—')}`,
      leyenda: 'Alumnos calificados',
      detalle: delTotal(calificados, alumnos),
    },
    { valor: reprobados, leyenda: 'Reprobados', detalle: delTotal(reprobados, alumnos) },
  ]);

type Materias = EstadisticasDeCalificaciones['mejoresPromedios'];

const porMateria = (nombre: string, materias: Materias, opciones: Partial<GraficaConEjes>, color: 5 | 'bad') =>
  grafica({
    tipo: 'horizontales',
    nombres: materias.map(({ materia }) => acortar(materia)),
    series: [{ nombre, valores: materias.map(({ valor }) => valor ?? 0), color }],
    valores: true,
    ...opciones,
  });

export const cargarCalificaciones = () =>
  llenar({
    id: 'calificaciones',
    pedir: pedirEstadisticasDeCalificaciones,
    siFalla: 'No se pudieron cargar los datos de calificaciones.',
    dibujar: (estadisticas) => html`
      ${cifras(estadisticas)}
      <div class="mitades">
        <section>
          <h3>Mejores promedios por materia</h3>
          ${porMateria('Promedio', estadisticas.mejoresPromedios, { id: 'chartMejoresPromedios', maximo: 10 }, 5)}
        </section>
        <section>
          <h3>Materias con más reprobados</h3>
          ${porMateria('Reprobados', estadisticas.masReprobados, { id: 'chartMasReprobados' }, 'bad')}
        </section>
      </div>`,
  });
