import { leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, cantidadSabida, listaDe, type Registro } from '../../../runtime/registro';

/** Reads a student who has missed much of the period. */
const leerAlumnoEnRiesgo = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  asistencia: cantidadSabida(crudo, 'PorcentajeAsistencia', 'Porcentaje_Asistencia'),
  faltas: cantidad(crudo, 'TotalFaltas', 'Total_Faltas'),
});

export type AlumnoEnRiesgo = ReturnType<typeof leerAlumnoEnRiesgo>;

/** Gives the address of the page with all that is known of a student's risk. */
export const perfilDeRiesgo = (idAlumno: string): string =>
  `/admin/Seguimiento_ABC/perfil-alumno.html?id=${encodeURIComponent(idAlumno)}`;

/** Asks for students at risk over the last days, the worst first. */
export const pedirAlumnosEnRiesgo = (dias: number) =>
  pedir('/api/dashboard/alumnos-riesgo', {
    filtros: { dias },
    leer: ({ data }) => listaDe(data, leerAlumnoEnRiesgo),
    siSeNiega: 'No se pudieron cargar los datos.',
  });
