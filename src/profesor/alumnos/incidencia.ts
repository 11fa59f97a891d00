import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { reportarIncidencia } from '../comun/datos/incidencias';

/** Gives what opens the dialog that reports something about a student. */
export function prepararIncidencia(alGuardar: (idAlumno: string) => unknown) {
  const ficha = prepararFicha<AlumnoDelGrupo & { severidad: string }>('incidencia', {
    titulo: () => 'Registrar incidencia',
    alAbrir: (alumno) => escribir('incidencia-alumno', alumno?.nombre || '—'),
    async guardar({ tipo_incidencia = '', severidad = '', descripcion = '' }, alumno) {
      const id = alumno?.id ?? '';
      const mensaje = await reportarIncidencia({ id_alumnado: id, tipo_incidencia, severidad, descripcion });
      alGuardar(id);
      return mensaje || 'Incidencia registrada';
    },
  });
  return (alumno: AlumnoDelGrupo) => ficha.abrir({ ...alumno, severidad: 'Media' });
}
