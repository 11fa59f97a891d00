import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { reportarIncidencia } from '../comun/datos/incidencias';
import { copias, HASTA_ENTRAR } from '../comun/dispositivo';
import { enviarODejar } from '../comun/enviar-o-dejar';

const EN_ESPERA = 'Incidencia guardada localmente (se sincronizará al conectar)';

/** Prepares the dialog that reports a student, and gives the function that opens it. */
export function prepararIncidencia(alGuardar: (idAlumno: string) => unknown) {
  const ficha = prepararFicha<AlumnoDelGrupo & { severidad: string }>('incidencia', {
    titulo: () => 'Registrar incidencia',
    alAbrir: (alumno) => escribir('incidencia-alumno', alumno?.nombre || '—'),
    async guardar({ tipo_incidencia = '', severidad = '', descripcion = '' }, alumno) {
      const id_alumnado = alumno?.id ?? '';
      const incidencia = { id_alumnado, tipo_incidencia, severidad, descripcion, timestamp_captura: Date.now() };
      const entrega = await enviarODejar(
        () => reportarIncidencia(incidencia),
        () => copias()?.encolarBitacora(incidencia),
      );
      if ('espera' in entrega) return entrega.espera === 'sin sesión' ? HASTA_ENTRAR : EN_ESPERA;
      alGuardar(id_alumnado);
      return entrega.llegada || 'Incidencia registrada';
    },
  });
  return (alumno: AlumnoDelGrupo) => ficha.abrir({ ...alumno, severidad: 'Media' });
}
