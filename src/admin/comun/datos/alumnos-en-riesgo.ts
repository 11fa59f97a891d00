import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, cantidadSabida, idDe, listaDe, type Registro, texto } from '../../../runtime/registro';

/** A student who has missed much of the period. */
const leerAlumnoEnRiesgo = (crudo: Registro) => ({
  id: idDe(crudo.Id_Alumnado),
  nombre: texto(crudo, 'Nombre_Completo', 'NombreAlumno'),
  control: texto(crudo, 'Nro_de_Control', 'NroControl'),
  grado: texto(crudo, 'NomGrado', 'Grado'),
  grupo: texto(crudo, 'Grupo'),
  turno: texto(crudo, 'Turno'),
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
