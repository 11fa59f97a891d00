import type { DeAlumno, DeProfesor, DeTutor } from '../../acceso/cuentas';
import { nombreDe } from '../../acceso/sesiones';
import type { Aviso } from '../../modelo/avisos';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';

type Solicitante = DeAlumno | DeProfesor | DeTutor;

function remitente({ portal, persona }: Solicitante): Pick<Aviso, 'Origen_Rol'> & Partial<Aviso> {
  if (portal === 'alumno') return { Origen_Rol: 'ALUMNO', Id_Alumnado: persona.Id_Alumnado };
  return portal === 'profesor' ? { Origen_Rol: 'PROFESOR', Id_Profesor: persona.Id_Profesor } : { Origen_Rol: 'TUTOR' };
}

/** Tells the staff that somebody wants to leave. The account stays as it is. */
export function solicitarBaja(tienda: Tienda, quien: Solicitante, motivo: string): void {
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: null },
    {
      Tipo: 'SOLICITUD_BAJA_CUENTA',
      Titulo: 'Solicitud de baja de cuenta',
      Mensaje: `${nombreDe(quien)} solicita la baja de su cuenta. ${motivo}`.trim(),
      Prioridad: 'high',
      ...remitente(quien),
    },
  );
}
