// Messages between teachers and guardians. Each guardian has one conversation for each student.
import { leerAlumno } from '../../../runtime/datos/alumno';
import { esDe, leerMensajeDe } from '../../../runtime/datos/mensajes';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, siNo, texto } from '../../../runtime/registro';

/** Names a conversation. One about no student in particular has an empty `idAlumnado`. */
export interface Conversacion {
  idTutor: string;
  idAlumnado: string;
}

export const claveDe = ({ idTutor, idAlumnado }: Conversacion): string => `${idTutor}/${idAlumnado}`;

function leerContacto(crudo: Registro) {
  const { id: idAlumnado, nombre, control, grado, grupo, turno } = leerAlumno(crudo);
  return {
    idTutor: idDe(crudo.Id_Tutor),
    idAlumnado,
    tutor: texto(crudo, 'Tutor_Nombre') || 'Tutor',
    /** The guardian has no account yet to read messages in. */
    sinCuenta: siNo(crudo, 'Sin_Cuenta'),
    parentesco: texto(crudo, 'Parentesco') || 'Tutor familiar',
    alumno: nombre || 'Alumno',
    control,
    grado,
    grupo,
    turno,
  };
}

/** A guardian to whom the teacher may write, with the student in question. */
export type Contacto = ReturnType<typeof leerContacto>;

/** A guardian of whom nothing is known yet. */
export const DESCONOCIDO: Contacto = leerContacto({});

const leerHilo = (crudo: Registro) => ({
  ...leerContacto(crudo),
  ultimo: texto(crudo, 'UltimoMensaje'),
  /** The teacher wrote last. */
  esMio: esDe('Profesor', crudo),
  fecha: texto(crudo, 'FechaUltimoMensaje'),
  sinLeer: numero(crudo, 'MensajesNoLeidos') ?? 0,
});

export type Hilo = ReturnType<typeof leerHilo>;

/** Asks for a list, which is empty where the server plainly refuses it. */
async function pedirLista<Dato>(
  direccion: string,
  leer: (crudo: Registro) => Dato,
  filtros?: Record<string, string>,
): Promise<Dato[]> {
  const { aceptada, estado, mensaje, datos } = await intentar(`/api/profesor-mensajes/${direccion}`, {
    filtros,
    leer: ({ data }) => listaDe(data, leer),
  });
  if (estado >= 400 && estado !== 404) throw new PeticionRechazada(mensaje, estado);
  return aceptada ? datos : [];
}

export const pedirHilos = () => pedirLista('hilos', leerHilo);

export const pedirContactos = () => pedirLista('tutores', leerContacto);

/** Asks for a conversation's messages. The server takes them as read from then on. */
export const pedirMensajes = ({ idTutor, idAlumnado }: Conversacion) =>
  pedirLista(`conversacion/${encodeURIComponent(idTutor)}`, leerMensajeDe('Profesor'), { idAlumnado });

export interface Escrito extends Conversacion {
  texto: string;
  tipo?: string;
  asunto?: string;
  /** See `Envio`, of `pedir`. */
  clave?: string;
}

export const enviarMensaje = ({
  idTutor,
  idAlumnado,
  texto: mensaje,
  tipo = 'DIRECTO',
  asunto,
  clave,
}: Escrito): Promise<string> =>
  pedir('/api/profesor-mensajes', {
    cuerpo: { id_tutor: Number(idTutor), id_alumnado: idAlumnado || null, asunto, mensaje, tipo_mensaje: tipo },
    clave,
    siSeNiega: 'Error al enviar mensaje',
  });
