import type { Aviso } from '../../modelo/avisos';
import type { Conversacion, Mensaje } from '../../modelo/mensajes';
import { nombreDeTutor } from '../../modelo/tipos';
import { momento } from '../../reloj';
import type { Tienda } from '../tienda';
import { archivarAviso } from './avisos';

type Escrito = Conversacion & Pick<Mensaje, 'Remitente' | 'Mensaje'> & Partial<Mensaje>;

/** Writes into a conversation. The other side finds the text among its notices too. */
export function escribirMensaje(tienda: Tienda, escrito: Escrito): void {
  const { Remitente, Id_Profesor, Id_Tutor, Id_Alumnado } = escrito;
  tienda.mensajes.push({
    Tipo_Mensaje: 'DIRECTO',
    Asunto: '',
    Fecha_Envio: momento(tienda.reloj.ahora()),
    Leido: false,
    ...escrito,
  });
  const alumno = tienda.alumnos.get(Id_Alumnado ?? 0);
  const comun = { Mensaje: escrito.Mensaje, Id_Alumnado, Id_Profesor } satisfies Partial<Aviso>;
  if (Remitente === 'Profesor')
    archivarAviso(
      tienda,
      { portal: 'tutor', destinatario: Id_Tutor },
      {
        Tipo: 'PROFESOR_MENSAJE',
        Titulo: escrito.Asunto || `Mensaje de ${tienda.profesores.get(Id_Profesor)?.Nombre_Completo}`,
        Origen_Rol: 'PROFESOR',
        Url: `/tutor/mensajes.html?idProfesor=${encodeURIComponent(Id_Profesor)}&idAlumnado=${Id_Alumnado ?? ''}`,
        ...comun,
      },
    );
  else
    archivarAviso(
      tienda,
      { portal: 'profesor', destinatario: Id_Profesor },
      {
        Tipo: 'TUTOR_MENSAJE',
        Titulo: [`Mensaje de ${nombreDeTutor(tienda.tutores.get(Id_Tutor))}`, alumno?.Nombre_Completo]
          .filter(Boolean)
          .join(' sobre '),
        Origen_Rol: 'TUTOR',
        Url: `/profesor/mensajes.html?tutorId=${Id_Tutor}&alumnoId=${Id_Alumnado ?? ''}`,
        ...comun,
      },
    );
}

const esDe = (una: Conversacion) => (otra: Conversacion) =>
  una.Id_Profesor === otra.Id_Profesor && una.Id_Tutor === otra.Id_Tutor && una.Id_Alumnado === otra.Id_Alumnado;

/** What was written so far. Whoever reads it has read what the other side wrote. */
export function leerConversacion(tienda: Tienda, cual: Conversacion, lector: Mensaje['Remitente']): Mensaje[] {
  const mensajes = tienda.mensajes.filter(esDe(cual));
  for (const mensaje of mensajes) if (mensaje.Remitente !== lector) mensaje.Leido = true;
  return mensajes;
}

/** Conversations with what was written last in each, the newest first, and how much of it this side has yet to read. */
export function conversacionesDe(
  { mensajes }: Tienda,
  lector: Mensaje['Remitente'],
  esSuya: (una: Conversacion) => boolean,
) {
  const suyos = mensajes.filter(esSuya);
  const ultimos = suyos.filter((mensaje, lugar) => !suyos.slice(lugar + 1).some(esDe(mensaje)));
  return ultimos.reverse().map((ultimo) => ({
    ultimo,
    sinLeer: suyos.filter((uno) => esDe(ultimo)(uno) && uno.Remitente !== lector && !uno.Leido).length,
  }));
}
