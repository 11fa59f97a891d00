import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import { registrarJustificacion } from '../comun/datos/detalle-alumno';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { enviarODejar } from './en-dispositivo';

const EN_ESPERA = {
  sinRed: 'Justificación guardada en el dispositivo (modo offline). Se sincronizará al volver la conexión.',
  trasFallar: 'Fallo de red: justificación guardada localmente. Se sincronizará automáticamente.',
};

/** Prepares the dialog that justifies a student's absence, and gives the function that opens it. */
export function prepararJustificacion(alLlegar: (idAlumno: string) => unknown) {
  const ficha = prepararFicha<AlumnoDelGrupo>('justificar', {
    titulo: () => 'Nueva justificación',
    alAbrir: (alumno) => escribir('justificar-alumno', alumno?.nombre || '—'),
    guardar({ principal_motivo = '', detalle = '', fecha_justificada = '' }, alumno) {
      const id_alumnado = alumno?.id ?? '';
      const falta = { id_alumnado, principal_motivo, detalle, fecha_justificada };
      return enviarODejar({
        async enviar() {
          const mensaje = await registrarJustificacion(falta);
          alLlegar(id_alumnado);
          return mensaje || 'Justificación registrada';
        },
        encolar: (almacen) => almacen.encolarJustificacion(falta),
        enEspera: EN_ESPERA,
      });
    },
  });
  return ficha.abrir;
}
