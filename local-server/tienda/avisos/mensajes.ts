import type { Aviso } from '../../modelo/avisos';
import type { Conversacion, Mensaje } from '../../modelo/mensajes';
import { type Alumno, nombreDeTutor, type Tutor } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { clasesDelDocente } from '../personas/tutorias';
import { mismaClase, type Tienda } from '../tienda';
import { usaSuCuenta } from '../tutores/dos-telefonos';
import { archivarAviso, leerDondeLlevan } from './avisos';

/** Tells whether a guardian reads letters. Who has no account yet does once it is activated. */
export const tieneCuenta = (tienda: Tienda, tutor: Tutor): boolean => tutor.Activo && usaSuCuenta(tienda, tutor);

/** Tells whether a student has a guardian who reads letters and notices. */
export const familiaConCuenta = (tienda: Tienda, { Id_Alumnado }: Alumno): boolean =>
  tienda.tutoresDe(Id_Alumnado).some((tutor) => tieneCuenta(tienda, tutor));

/** Lists a student's guardians: first who has an account, and reads what comes. */
export const primeroQuienLee = (tienda: Tienda, { Id_Alumnado }: Pick<Alumno, 'Id_Alumnado'>): Tutor[] =>
  tienda
    .tutoresDe(Id_Alumnado)
    .sort((uno, otro) => Number(tieneCuenta(tienda, otro)) - Number(tieneCuenta(tienda, uno)));

/** Lists who can be written to about a student. */
export const destinatariosDe = (tienda: Tienda, alumno: Alumno): Tutor[] =>
  primeroQuienLee(tienda, alumno).filter(({ Activo }) => Activo && alumno.Estado_Alu === 'Activo');

/** Tells whether a teacher and a guardian may write to each other. Whoever can't be answered isn't written to. */
export function seEscriben(tienda: Tienda, { Id_Profesor, Id_Tutor, Id_Alumnado }: Conversacion): boolean {
  const clases = clasesDelDocente(tienda, { Id_Profesor });
  return tienda
    .hijosDe(Id_Tutor)
    .filter((hijo) => Id_Alumnado === null || hijo.Id_Alumnado === Id_Alumnado)
    .filter((hijo) => destinatariosDe(tienda, hijo).some(({ Id }) => Id === Id_Tutor))
    .some((hijo) => clases.some((clase) => mismaClase(hijo, clase)));
}

/** Tells who stands on a side of the conversation, and on which page they read it. */
const ladoDe = ({ Id_Profesor, Id_Tutor, Id_Alumnado }: Conversacion, lado: Mensaje['Remitente']) =>
  lado === 'Tutor'
    ? ({
        destino: { portal: 'tutor', destinatario: Id_Tutor },
        Url: `/tutor/mensajes.html?idProfesor=${encodeURIComponent(Id_Profesor)}&idAlumnado=${Id_Alumnado ?? ''}`,
      } as const)
    : ({
        destino: { portal: 'profesor', destinatario: Id_Profesor },
        Url: `/profesor/mensajes.html?tutorId=${Id_Tutor}&alumnoId=${Id_Alumnado ?? ''}`,
      } as const);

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
  const { destino, Url } = ladoDe(escrito, Remitente === 'Profesor' ? 'Tutor' : 'Profesor');
  const comun = { Mensaje: escrito.Mensaje, Url, Id_Alumnado, Id_Profesor } satisfies Partial<Aviso>;
  if (Remitente === 'Profesor')
    archivarAviso(tienda, destino, {
      Tipo: 'PROFESOR_MENSAJE',
      Titulo: escrito.Asunto || `Mensaje de ${tienda.profesores.get(Id_Profesor)?.Nombre_Completo}`,
      Origen_Rol: 'PROFESOR',
      ...comun,
    });
  else
    archivarAviso(tienda, destino, {
      Tipo: 'TUTOR_MENSAJE',
      Titulo: [`Mensaje de ${nombreDeTutor(tienda.tutores.get(Id_Tutor))}`, alumno?.Nombre_Completo]
        .filter(Boolean)
        .join(' sobre '),
      Origen_Rol: 'TUTOR',
      ...comun,
    });
}

const esDe = (una: Conversacion) => (otra: Conversacion) =>
  una.Id_Profesor === otra.Id_Profesor && una.Id_Tutor === otra.Id_Tutor && una.Id_Alumnado === otra.Id_Alumnado;

/** Gives a conversation. The other side's messages, and the notices of them, are read then. */
export function leerConversacion(tienda: Tienda, cual: Conversacion, lector: Mensaje['Remitente']): Mensaje[] {
  const mensajes = tienda.mensajes.filter(esDe(cual));
  for (const mensaje of mensajes) if (mensaje.Remitente !== lector) mensaje.Leido = true;
  const { destino, Url } = ladoDe(cual, lector);
  leerDondeLlevan(tienda, destino, Url);
  return mensajes;
}

/** Lists conversations, the newest first, with their last message and how many are unread. */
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
