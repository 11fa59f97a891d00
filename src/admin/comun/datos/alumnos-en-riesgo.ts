import { leerAlumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, cantidadSabida, listaDe, type Registro } from '../../../runtime/registro';

/** A student who has missed much of the period. */
const leerAlumnoEnRiesgo = (crudo: Registro) => ({
  ...leerAlumno(crudo),
  asistencia: cantidadSabida(crudo, 'PorcentajeAsistencia', 'Porcentaje_Asistencia'),
  faltas: cantidad(crudo, 'TotalFaltas', 'Total_Faltas'),
});

export type AlumnoEnRiesgo = ReturnType<typeof leerAlumnoEnRiesgo>;

/** Where all that is known of a student's risk stands. */
export const perfilDeRiesgo = (idAlumno: string): string =>
  `/admin/Seguimiento_ABC/perfil-alumno.html?id=${encodeURIComponent(idAlumno)}`;

/** The worst first. */
export const pedirAlumnosEnRiesgo = (dias: number) =>
  pedir('/api/dashboard/alumnos-riesgo', {
    filtros: { dias },
    leer: ({ data }) => listaDe(data, leerAlumnoEnRiesgo),
    siSeNiega: 'No se pudieron cargar los datos.',
  });
