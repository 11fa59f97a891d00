import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir } from '../../runtime/elementos';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { type FaltaJustificada, registrarJustificacion } from '../comun/datos/detalle-alumno';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { sinConexion } from '../comun/dispositivo';

/** Leaves it with the offline engine, which sends it later. Tells whether it is safe there. */
async function dejarEnDispositivo(falta: FaltaJustificada): Promise<boolean> {
  const motor = window.TesmorOffline;
  try {
    await motor?.DB.encolarJustificacion({ ...falta });
  } catch (error) {
    console.warn('[Alumnos] La justificación no cupo en el dispositivo:', error);
    return false;
  }
  motor?.hapticFeedback('success');
  void motor?.actualizarBadgesTabbar();
  return motor !== undefined;
}

/** The server's plain no is for good. Any other failure may pass. */
const esNegativa = (error: unknown) => error instanceof PeticionRechazada && error.respuesta.success === false;

/** Brings a justification to safety and says where it is now. */
async function guardarJustificacion(falta: FaltaJustificada, alLlegar: () => unknown): Promise<string> {
  if (sinConexion() && (await dejarEnDispositivo(falta)))
    return 'Justificación guardada en el dispositivo (modo offline). Se sincronizará al volver la conexión.';
  try {
    const mensaje = await registrarJustificacion(falta);
    alLlegar();
    return mensaje || 'Justificación registrada';
  } catch (error) {
    if (esNegativa(error) || !(await dejarEnDispositivo(falta))) throw error;
    return 'Fallo de red: justificación guardada localmente. Se sincronizará automáticamente.';
  }
}

/** Gives what opens the dialog that explains a student's absence. */
export function prepararJustificacion(alLlegar: (idAlumno: string) => unknown) {
  const ficha = prepararFicha<AlumnoDelGrupo>('justificar', {
    titulo: () => 'Nueva justificación',
    alAbrir: (alumno) => escribir('justificar-alumno', alumno?.nombre || '—'),
    guardar({ principal_motivo = '', detalle = '', fecha_justificada = '' }, alumno) {
      const id_alumnado = alumno?.id ?? '';
      const falta = { id_alumnado, principal_motivo, detalle, fecha_justificada };
      return guardarJustificacion(falta, () => alLlegar(id_alumnado));
    },
  });
  return ficha.abrir;
}
