import { porId } from '../../../runtime/elementos';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { insignia, type Tono } from '../../../runtime/insignia';
import type { AlumnoEnRiesgo } from '../../comun/datos/alumnos-en-riesgo';
import { DEL_ALUMNO, llenarListado } from '../tablero/listado';
import { alumnosEnRiesgo } from '../tablero/listas-compartidas';

const MES = 30;

/** Judges the share of days that a student has attended. */
function estadoDeRiesgo({ asistencia }: Pick<AlumnoEnRiesgo, 'asistencia'>): [texto: string, tono?: Tono] {
  if (asistencia === undefined) return ['—'];
  if (asistencia < 70) return ['Crítico', 'bad'];
  if (asistencia < 80) return ['En riesgo', 'warn'];
  return asistencia < 90 ? ['Alerta', 'warn'] : ['Normal', 'ok'];
}

const periodo = () => porId('riesgo-periodo', HTMLSelectElement);

export const cargarAlumnosEnRiesgo = () =>
  llenarListado({
    id: 'alumnos-riesgo',
    pedir: () => alumnosEnRiesgo(Number(periodo().value) || MES),
    clave: ({ id }) => id,
    siFalla: 'No se pudieron cargar los datos.',
    siNoHay: 'No hay alumnos en riesgo. ¡Excelente asistencia!',
    columnas: [
      ...DEL_ALUMNO,
      {
        titulo: '% Asistencia',
        papel: 'cifra',
        celda: (alumno) => {
          const { asistencia } = alumno;
          return insignia(asistencia === undefined ? '—' : escribirPorcentaje(asistencia), estadoDeRiesgo(alumno)[1]);
        },
      },
      { titulo: 'Faltas', papel: 'cifra', celda: ({ faltas }) => insignia(String(faltas), 'bad') },
      { titulo: 'Estado', papel: 'estado', celda: (alumno) => insignia(...estadoDeRiesgo(alumno)) },
    ],
  });

/** Loads the list anew when somebody chooses another period, which then holds for every refresh. */
export function prepararPeriodo(): void {
  periodo().addEventListener('change', cargarAlumnosEnRiesgo);
}
