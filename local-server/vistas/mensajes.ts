import type { Conversacion, Mensaje } from '../modelo/mensajes';
import { nombreDeTutor, type Profesor } from '../modelo/tipos';
import { destinatariosDe, tieneCuenta } from '../tienda/avisos/mensajes';
import { clasesDelDocente } from '../tienda/personas/tutorias';
import type { Tienda } from '../tienda/tienda';
import { nombresDeClase } from './clase';

/** The family in a conversation, as the teacher sees it. */
function vistaFamilia(tienda: Tienda, { Id_Tutor, Id_Alumnado }: Pick<Conversacion, 'Id_Tutor' | 'Id_Alumnado'>) {
  const alumno = tienda.alumnos.get(Id_Alumnado ?? 0);
  const tutor = tienda.tutores.get(Id_Tutor);
  const vinculo = tienda.vinculos.find((uno) => uno.Id_Tutor === Id_Tutor && uno.Id_Alumnado === Id_Alumnado);
  return {
    Id_Tutor,
    Id_Alumnado,
    Tutor_Nombre: nombreDeTutor(tutor),
    Sin_Cuenta: !tutor || !tieneCuenta(tienda, tutor),
    Alumno_Nombre: alumno?.Nombre_Completo,
    Nro_de_Control: alumno?.Nro_de_Control,
    ...(alumno && nombresDeClase(tienda, alumno)),
    Parentesco: vinculo?.Parentesco,
  };
}

export const vistaHilo = (tienda: Tienda, { ultimo, sinLeer }: { ultimo: Mensaje; sinLeer: number }) => ({
  ...vistaFamilia(tienda, ultimo),
  UltimoMensaje: ultimo.Mensaje,
  Remitente: ultimo.Remitente,
  FechaUltimoMensaje: ultimo.Fecha_Envio,
  MensajesNoLeidos: sinLeer,
});

/** Lists the guardians of the teacher's students, once for each child. */
export function vistaDirectorio(tienda: Tienda, profesor: Profesor) {
  const alumnos = new Set(clasesDelDocente(tienda, profesor).flatMap((clase) => tienda.alumnosDe(clase)));
  return [...alumnos].flatMap((alumno) =>
    destinatariosDe(tienda, alumno).map(({ Id }) =>
      vistaFamilia(tienda, { Id_Tutor: Id, Id_Alumnado: alumno.Id_Alumnado }),
    ),
  );
}
