import { vacio } from '../../../runtime/avisos/vacio';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { grafica } from '../../../runtime/grafica/grafica';
import { icono } from '../../../runtime/icono';
import type { Estadisticas } from '../../comun/datos/estadisticas';
import { estadoDe } from './donas';
import { modoDe } from './modo';

const SUFICIENTE = 70;

/** Stands in the place of a verdict where nobody was expected yet. */
export const SIN_ASISTENCIA = vacio({
  title: 'Aún no hay asistencia',
  description: 'Aparece con los primeros días de clases.',
});

/** Draws the groups that miss most. */
export function graficaDeGrupos({ grupos, asistencia }: Estadisticas) {
  const modo = modoDe('grupos');
  if (asistencia[modo].mes === undefined) return SIN_ASISTENCIA;
  const criticos = grupos[modo].filter(({ porcentaje }) => porcentaje < SUFICIENTE);
  if (!criticos.length)
    return vacio({
      icon: icono('check_circle'),
      title: '¡Excelente!',
      description: 'Todos los grupos tienen asistencia ≥ 70%',
    });
  return grafica({
    id: 'gruposCriticosChart',
    tipo: 'horizontales',
    nombres: criticos.map(({ grado, grupo, turno }) => `${grado} - ${grupo} - ${turno}`),
    series: [
      {
        nombre: 'Asistencia',
        valores: criticos.map(({ porcentaje }) => porcentaje),
        colores: criticos.map(({ porcentaje }) => estadoDe(porcentaje).tono),
      },
    ],
    unidad: '%',
    maximo: 100,
    valores: true,
    detalle: ({ valor, lugar }) => [
      `Asistencia: ${escribirPorcentaje(valor)}`,
      `Turno: ${criticos[lugar]?.turno}`,
      `Esperados: ${criticos[lugar]?.esperados}`,
      `Asistencias: ${criticos[lugar]?.asistencias}`,
    ],
  });
}
