import type { DeAlumno, DeProfesor } from '../../acceso/cuentas';
import { archivarAviso } from '../avisos/avisos';
import type { Tienda } from '../tienda';

/** Tells the staff that somebody wants to leave. The account stays as it is. */
export function solicitarBaja(tienda: Tienda, { portal, persona }: DeAlumno | DeProfesor, motivo: string): void {
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: null },
    {
      Tipo: 'SOLICITUD_BAJA_CUENTA',
      Titulo: 'Solicitud de baja de cuenta',
      Mensaje: `${persona.Nombre_Completo} solicita la baja de su cuenta. ${motivo}`.trim(),
      Prioridad: 'high',
      ...(portal === 'alumno'
        ? { Origen_Rol: 'ALUMNO', Id_Alumnado: persona.Id_Alumnado }
        : { Origen_Rol: 'PROFESOR', Id_Profesor: persona.Id_Profesor }),
    },
  );
}
