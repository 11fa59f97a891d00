// Changes of a teacher's weekly timetable: classes moved, added, or read from a picture.
import { leerHora, leerHoraDeHorario } from '../../../runtime/formato/hora-escolar';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, primero, type Registro, texto } from '../../../runtime/registro';

const ASISTENCIA = '/api/profesor-asistencia';

const idEscrito = (cruda: Registro) => String(primero(cruda, 'Id_Asignacion', 'id_asignacion', 'idAsignacion') ?? '');

const leerAsignacion = (cruda: Registro) => ({
  /** As the server writes it, with the blanks around it: the server wants it back like that. */
  id: idEscrito(cruda),
  idMateria: texto(cruda, 'Id_Materia', 'id_materia'),
  materia: texto(cruda, 'Nombre_Materia', 'nombre_materia'),
  grado: texto(cruda, 'Grado', 'grado'),
  grupo: texto(cruda, 'Grupo', 'grupo'),
  turno: texto(cruda, 'Turno', 'turno'),
});

/** A subject that the teacher gives to a group. */
export type Asignacion = ReturnType<typeof leerAsignacion>;

export const pedirAsignaciones = () =>
  pedir(`${ASISTENCIA}/mis-asignaciones`, { leer: ({ data }) => listaDe(data, leerAsignacion) });

interface Movimiento {
  idHorarioClase: string;
  nuevoDia: string;
  nuevaHoraInicio: string;
  nuevaHoraFin: string;
  aula: string;
  motivo: string;
}

export const moverClase = (cuerpo: Movimiento) =>
  pedir(`${ASISTENCIA}/mover-horario-clase`, {
    metodo: 'PUT',
    cuerpo,
    siSeNiega: 'No se pudo reubicar el horario.',
  });

export interface ClaseNueva {
  idAsignacion: string;
  dia: string;
  horaInicio: string;
  horaFin: string;
  aula: string;
}

export const agregarClase = (cuerpo: ClaseNueva & { idMateria: string }) =>
  pedir(`${ASISTENCIA}/agregar-horario-clase`, {
    cuerpo,
    siSeNiega: 'No se pudo agregar la clase al horario.',
  });

/** Creates these classes, as far as the server takes them. Fails with its reasons where it left one out. */
export const agregarClases = (clases: ClaseNueva[]) =>
  pedir(`${ASISTENCIA}/agregar-horarios-lote`, {
    cuerpo: { clases },
    leer: (respuesta) => ({
      mensaje: texto(respuesta, 'message'),
      creadas: numero(respuesta, 'totalCreadas') ?? clases.length,
    }),
    siSeNiega: 'No se pudieron programar todas las clases.',
  });

export interface HorarioLeido {
  clases: ClaseLeida[];
  observaciones: string;
  asignaciones: Asignacion[];
}

/** Reads an hour, "2:00" and "2:00 PM" as "14:00". Empty for what is none: it is left to fill in. */
const horaDe = (cruda: Registro, campo: string): string => leerHoraDeHorario(leerHora(texto(cruda, campo)));

const leerClase = (cruda: Registro) => ({
  idAsignacion: idEscrito(cruda),
  dia: texto(cruda, 'dia'),
  horaInicio: horaDe(cruda, 'horaInicio'),
  horaFin: horaDe(cruda, 'horaFin'),
  aula: texto(cruda, 'aula'),
  materia: texto(cruda, 'materiaSugerida'),
  grupo: texto(cruda, 'grupoSugerido'),
});

/** A class that was read in a picture. Fields that could not be read are empty. */
export type ClaseLeida = ReturnType<typeof leerClase>;

const ESPERA_DE_LECTURA = 180_000;

/** Has the service read the classes in a picture of a timetable. */
export const leerImagen = (imagenBase64: string, corte: AbortSignal) =>
  pedir(`${ASISTENCIA}/escanear-horario-ia`, {
    cuerpo: { imagenBase64 },
    corte,
    plazo: ESPERA_DE_LECTURA,
    leer: (respuesta): HorarioLeido => ({
      clases: listaDe(respuesta.clases, leerClase),
      observaciones: texto(respuesta, 'observaciones'),
      asignaciones: listaDe(respuesta.asignacionesDisponibles, leerAsignacion),
    }),
    siSeNiega: 'La IA no pudo interpretar el horario. Verifica que la imagen sea legible e intenta de nuevo.',
  });
