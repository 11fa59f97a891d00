import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { reportarIncidencia } from '../comun/datos/incidencias';
import { enviarODejar } from './en-dispositivo';

const EN_ESPERA = 'Incidencia guardada localmente (se sincronizará al conectar)';

/** Prepares the dialog that reports a student, and gives the function that opens it. */
export function prepararIncidencia(alGuardar: (idAlumno: string) => unknown) {
  const ficha = prepararFicha<AlumnoDelGrupo & { severidad: string }>('incidencia', {
    titulo: () => 'Registrar incidencia',
    alAbrir: (alumno) => escribir('incidencia-alumno', alumno?.nombre || '—'),
    guardar({ tipo_incidencia = '', severidad = '', descripcion = '' }, alumno) {
      const id_alumnado = alumno?.id ?? '';
      const incidencia = { id_alumnado, tipo_incidencia, severidad, descripcion, timestamp_captura: Date.now() };
      return enviarODejar({
        async enviar() {
          const mensaje = await reportarIncidencia(incidencia);
          alGuardar(id_alumnado);
          return mensaje || 'Incidencia registrada';
        },
        encolar: (almacen) => almacen.encolarBitacora(incidencia),
        enEspera: { sinRed: EN_ESPERA, trasFallar: EN_ESPERA },
      });
    },
  });
  return (alumno: AlumnoDelGrupo) => ficha.abrir({ ...alumno, severidad: 'Media' });
}
