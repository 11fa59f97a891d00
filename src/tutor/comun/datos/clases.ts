// Classes of a child: who teaches them and when, and how the child attends.
import type { Alumno } from '../../../runtime/datos/alumno';
import { pedir } from '../../../runtime/peticiones/pedir';
import { cantidad, listaDe, numero, type Registro, texto, unoDe } from '../../../runtime/registro';
import { leerHijo } from './hijos';
import { leerProfesor, type Profesor } from './profesor';

export interface Clase {
  clave: string;
  materia: string;
  /** Percentage; missing where nobody knows it. */
  asistencia?: number;
  asistencias: number;
  retardos: number;
  faltas: number;
  profesor: Profesor;
  horario: Leccion[];
}

export interface Clases {
  hijo: Alumno & { foto: string };
  clases: Clase[];
}

const leerLeccion = (crudo: Registro) => ({
  dia: texto(crudo, 'Dia_Semana'),
  inicio: texto(crudo, 'Hora_Inicio'),
  fin: texto(crudo, 'Hora_Fin'),
  aula: texto(crudo, 'Aula'),
});

type Leccion = ReturnType<typeof leerLeccion>;

const leerClase = (crudo: Registro): Clase => ({
  clave: texto(crudo, 'Clave_Materia'),
  materia: texto(crudo, 'Nombre_Materia'),
  asistencia: numero(crudo, 'PorcentajeAsistencia'),
  asistencias: cantidad(crudo, 'Asistencias'),
  retardos: cantidad(crudo, 'Retardos'),
  faltas: cantidad(crudo, 'Faltas'),
  profesor: leerProfesor(crudo),
  horario: listaDe(crudo.Horarios, leerLeccion),
});

function leerAlumno(crudo: Registro): Clases['hijo'] {
  const hijo = leerHijo(crudo);
  return {
    ...hijo,
    grado: hijo.grado || texto(crudo, 'Id_Grado'),
    grupo: hijo.grupo || texto(crudo, 'Id_Grupo'),
    turno: hijo.turno || texto(crudo, 'Id_Turno'),
    control: hijo.control || hijo.id,
    foto: texto(crudo, 'Foto'),
  };
}

/** Asks for a child's classes. Without an id the server chooses the child. */
export const pedirClases = (idAlumnado: string): Promise<Clases> =>
  pedir('/api/tutor/clases', {
    filtros: { idAlumnado },
    leer: ({ alumno, clases }) => ({ hijo: unoDe(alumno, leerAlumno), clases: listaDe(clases, leerClase) }),
  });
