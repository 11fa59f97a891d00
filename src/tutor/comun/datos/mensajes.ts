// Letters between guardians and their children's teachers, each child's apart.
import { leerMensajeDe, type Mensaje, propiosIguales } from '../../../runtime/datos/mensajes';
import { ahoraEscrito } from '../../../runtime/formato/en-la-escuela';
import { formatearDiaYHora, formatearFechaInput, hoy, leerMomento } from '../../../runtime/formato/fecha';
import { nuevoId } from '../../../runtime/nuevo-id';
import { Cola, type Desenlace } from '../../../runtime/pendientes/cola';
import { negativaDe } from '../../../runtime/pendientes/negativa';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, idDe, listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { crearUnaVez } from '../../../runtime/una-vez/crear';
import { duenoDeLaSesion } from '../perfil-guardado';
import { leerProfesor, type Profesor } from './profesor';

/** A teacher of the child, now or before, and what was written last. */
export interface Contacto extends Profesor {
  materias: string;
  /** He no longer teaches the child: what was written can be read, and nothing be added. */
  esAnterior?: boolean;
  ultimo: string;
  fecha: string;
  sinLeer: number;
}

const leerHilo = (crudo: Registro) => ({
  ...leerProfesor(crudo),
  /** The child that the letters are about; empty where the server doesn't say. */
  idAlumnado: idDe(crudo.Id_Alumnado),
  ultimo: texto(crudo, 'UltimoMensaje'),
  fecha: texto(crudo, 'FechaUltimoMensaje'),
  sinLeer: cantidad(crudo, 'MensajesNoLeidos'),
});

type Hilo = ReturnType<typeof leerHilo>;

const leerContacto =
  (hilos: Hilo[]) =>
  (crudo: Registro): Contacto => {
    const profesor = leerProfesor(crudo);
    const { ultimo, fecha, sinLeer } = hilos.find(({ id }) => id === profesor.id) ?? leerHilo({});
    return { ...profesor, materias: texto(crudo, 'MateriasQueImparte'), ultimo, fecha, sinLeer };
  };

const comoAnterior = ({ idAlumnado: _, ...hilo }: Hilo): Contacto => ({
  ...hilo,
  nombre: hilo.nombre || 'Profesor anterior',
  materias: '',
  esAnterior: true,
});

/**
 * Asks for the teachers to whom the guardian may write about the child, and then those who wrote or got letters before.
 * A conversation that names no child makes no earlier teacher: it may be with a brother's.
 */
export async function pedirContactos(idAlumnado: string): Promise<Contacto[]> {
  const hilos = pedir('/api/tutor/mensajes/hilos', { leer: (dicho) => listaDe(dicho.hilos, leerHilo) });
  const profesores = pedir('/api/tutor/profesores', { filtros: { idAlumnado }, leer: ({ data }) => data });
  const [todos, crudos] = await Promise.all([hilos, profesores]);
  const delHijo = todos.filter((uno) => uno.idAlumnado === idAlumnado);
  const actuales = listaDe(crudos, leerContacto([...delHijo, ...todos.filter((uno) => !uno.idAlumnado)]));
  const anteriores = delHijo.filter(({ id }) => !actuales.some((uno) => uno.id === id));
  return [...actuales, ...anteriores.map(comoAnterior)];
}

/** A conversation is with one teacher, about one child. */
export interface Conversacion {
  idProfesor: string;
  idAlumnado: string;
}

export const claveDe = ({ idProfesor, idAlumnado }: Conversacion): string => `${idProfesor}/${idAlumnado}`;

/** Asks for a conversation. The school takes it as read from then on. */
export const pedirMensajes = ({ idProfesor, idAlumnado }: Conversacion): Promise<Mensaje[]> =>
  pedir(`/api/tutor/mensajes/conversacion/${encodeURIComponent(idProfesor)}`, {
    filtros: { idAlumnado },
    leer: ({ mensajes }) => listaDe(mensajes, leerMensajeDe('Tutor')),
  });

export interface Carta extends Conversacion {
  id: string;
  profesor: string;
  mensaje: string;
  /** When it was written, in ISO form. */
  Fecha_Envio: string;
  /** Number of equal letters in the conversation before the last try to send this one. */
  iguales?: number;
}

const esDeHoy = ({ Fecha_Envio }: Carta) => !Fecha_Envio || formatearFechaInput(leerMomento(Fecha_Envio)) === hoy();

/** Gives a letter's words as they go on another day: its "hoy" is not the day that the school puts beside them. */
const conSuFecha = ({ mensaje, Fecha_Envio }: Carta) => `(Escrito el ${formatearDiaYHora(Fecha_Envio)}) ${mensaje}`;

const peticionDe = (carta: Carta) => ({
  direccion: '/api/tutor/mensajes',
  cuerpo: {
    idProfesor: carta.idProfesor,
    idAlumnado: carta.idAlumnado || null,
    mensaje: esDeHoy(carta) ? carta.mensaje : conSuFecha(carta),
  },
});

/** Tells by the answer's status that the teacher no longer has the child in class. */
const yaNoLeToca = (estado: number) => estado === 403 || estado === 404;

/** Reads equal letters. A conversation that the school refuses has none: it refuses the letter too, and says why. */
async function leerIguales(carta: Carta) {
  try {
    return propiosIguales(await pedirMensajes(carta), carta.mensaje, conSuFecha(carta));
  } catch (error) {
    if (error instanceof PeticionRechazada && (negativaDe(error.estado) || yaNoLeToca(error.estado))) return [];
    throw error;
  }
}

/**
 * Makes retries idempotent. If the conversation has one "Gracias" more than before the last try, that has arrived: then
 * this gives nothing, else the number for the next try to compare with.
 */
async function siNoHaLlegado(carta: Carta): Promise<Partial<Carta> | undefined> {
  const { length: iguales } = await leerIguales(carta);
  return iguales > (carta.iguales ?? iguales) ? undefined : { iguales };
}

const SI_SE_NIEGA = 'No se pudo enviar el mensaje';

/** The outbox of letters, for all guardians who use the device. */
export const colaDeCartas = new Cola<Carta>({
  nombre: 'cartas',
  clave: () => 'tesmor_tutor_outbox_mensajes',
  dueno: duenoDeLaSesion,
  leer: (guardada) => {
    const dato = (nombre: string) => texto(guardada, nombre);
    return dato('idProfesor') && dato('mensaje')
      ? {
          id: dato('id'),
          idProfesor: dato('idProfesor'),
          idAlumnado: dato('idAlumnado'),
          profesor: dato('profesor'),
          mensaje: String(guardada.mensaje),
          Fecha_Envio: dato('Fecha_Envio'),
          iguales: numero(guardada, 'iguales'),
        }
      : undefined;
  },
  unaVez: siNoHaLlegado,
  peticion: peticionDe,
  rechaza: yaNoLeToca,
  siSeNiega: SI_SE_NIEGA,
  explicar: ({ profesor, mensaje }, negativa) => ({
    icono: 'warning',
    titulo: `Tu mensaje a ${profesor || 'un profesor'} no fue aceptado`,
    texto: `${negativa} Escribiste: “${mensaje}”`,
  }),
});

export const escribirCarta = (
  { id: idProfesor, nombre: profesor }: Profesor,
  idAlumnado: string,
  mensaje: string,
): Carta => ({ id: nuevoId(), idProfesor, idAlumnado, profesor, mensaje, Fecha_Envio: ahoraEscrito() });

/** Sends a letter, later by itself while the school is out of reach. Fails with the school's reason. */
export function enviarCarta(carta: Carta): Promise<Desenlace> {
  void colaDeCartas.enviar({ yaMismo: true }); // earlier letters go first; this one is on the device meanwhile
  return colaDeCartas.entregar(carta);
}

/**
 * Sends a letter now or not at all, and once: also where the answer gets lost, and it is sent again from the next page.
 */
export const enviarEnSeguida = (carta: Carta): Promise<string> =>
  crearUnaVez({
    que: ['carta', claveDe(carta), carta.mensaje],
    iguales: () => leerIguales(carta),
    hacer: async (llegada) => {
      const { direccion, cuerpo } = peticionDe(carta);
      return llegada ? '' : pedir(direccion, { cuerpo, siSeNiega: SI_SE_NIEGA });
    },
  });
