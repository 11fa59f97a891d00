// A teacher's classes: each is a weekly slot on one of its days.

import { dia } from '../../../runtime/datos/dia';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { intentar, pedir } from '../../../runtime/peticiones/pedir';
import {
  esRegistro,
  idDe,
  listaDe,
  numero,
  primero,
  type Registro,
  registroDe,
  siNo,
  texto,
} from '../../../runtime/registro';

/** The same group's class right before this one, with its marks counted. */
export type ClasePrevia = Readonly<{
  id: string | number;
  materia?: string;
  inicio?: string;
  fin?: string;
  registradas: number;
  desglose: Readonly<Record<'presentes' | 'ausentes' | 'retardos' | 'justificados', number>>;
}>;

/** A teacher's class on one day. Its id is that of the weekly slot, and so the same every week. */
export type ClaseDelDia = Readonly<{
  id: string | number;
  idMateria: string;
  materia: string;
  grupo: string;
  grado: string;
  aula: string;
  /** Who gives it on that day: a substitute's name stays on the papers of her days. */
  profesor: string;
  /** `HH:MM`, or "--:--". */
  inicio: string;
  fin: string;
  totalAlumnos: number;
  estaActiva: boolean;
  estadoLista?: 'EN_CURSO' | 'COMPLETADA' | (string & {});
  asistenciaTomada: boolean;
  previa: ClasePrevia | null;
  tieneSiguiente: boolean;
  /** First day of the school year to which the class belongs; empty where the server doesn't say. */
  inicioDeCiclo: string;
  /** The class as the device keeps it, with the server's field names. */
  enCopia: Registro;
}>;

const NOMBRES = {
  Id_Horario_Clase: ['idHorarioClase', 'id_horario_clase', 'Id_Clase', 'id'],
  Nombre_Materia: ['nombre_materia', 'materia', 'Materia', 'NomMat'],
  Nombre_Grupo: ['nombre_grupo', 'grupo', 'Grupo'],
  Hora_Inicio: ['hora_inicio', 'horaInicio'],
  Hora_Fin: ['hora_fin', 'horaFin'],
};

/** Gives a class of any list, or of the timetable, the same field names. */
export const conSusNombres = (cruda: Registro): Registro => ({
  ...cruda,
  ...Object.fromEntries(
    Object.entries(NOMBRES)
      .map(([nombre, otros]) => [nombre, primero(cruda, nombre, ...otros)])
      .filter(([, valor]) => valor),
  ),
});

export const idDeClase = (clase: Registro): string => idDe(conSusNombres(clase).Id_Horario_Clase);

export function leerClasePrevia(cruda: unknown): ClasePrevia | null {
  if (!esRegistro(cruda) || !idDe(cruda.id_horario_clase)) return null;
  const desglose = registroDe(cruda.desglose);
  return {
    id: cruda.id_horario_clase as string | number,
    materia: texto(cruda, 'nombre_materia'),
    inicio: formatearHoraCorta(texto(cruda, 'hora_inicio', 'Hora_Inicio')),
    fin: formatearHoraCorta(texto(cruda, 'hora_fin', 'Hora_Fin')),
    registradas: numero(cruda, 'asistencias_registradas') ?? 0,
    desglose: {
      presentes: numero(desglose, 'presentes') ?? 0,
      ausentes: numero(desglose, 'ausentes') ?? 0,
      retardos: numero(desglose, 'retardos') ?? 0,
      justificados: numero(desglose, 'justificados') ?? 0,
    },
  };
}

/** Reads a class of the server, of the device's copy or of the timetable. */
export function leerClase(cruda: Registro): ClaseDelDia {
  const clase = conSusNombres(cruda);
  return {
    id: (clase.Id_Horario_Clase ?? '') as string | number,
    idMateria: texto(clase, 'Id_Materia', 'id_materia'),
    materia: texto(clase, 'Nombre_Materia') || 'Sin materia',
    grupo: texto(clase, 'Nombre_Grupo'),
    grado: texto(clase, 'Grado', 'grado', 'NomGrado'),
    aula: texto(clase, 'Aula', 'aula'),
    profesor: texto(clase, 'Nombre_Profesor', 'profesor'),
    inicio: formatearHoraCorta(texto(clase, 'Hora_Inicio')),
    fin: formatearHoraCorta(texto(clase, 'Hora_Fin')),
    totalAlumnos: numero(clase, 'Total_Alumnos', 'total_alumnos') ?? 0,
    estaActiva: siNo(clase, 'clase_activa'),
    estadoLista: clase.estado_lista as ClaseDelDia['estadoLista'],
    asistenciaTomada: siNo(clase, 'Asistencia_Tomada'),
    previa: leerClasePrevia(clase.clase_previa_consecutiva),
    tieneSiguiente: siNo(clase, 'tiene_clase_siguiente'),
    inicioDeCiclo: dia(clase, 'Inicio_Ciclo'),
    enCopia: clase,
  };
}

/** Gives a class for the device's copy, with what has happened to it since it was read. */
export const copiarClase = ({ enCopia, asistenciaTomada, estaActiva, estadoLista }: ClaseDelDia): Registro => ({
  ...enCopia,
  Asistencia_Tomada: asistenciaTomada,
  clase_activa: estaActiva,
  estado_lista: estadoLista,
});

const sinGrado = (nombre: string) => nombre.replace(/°?\s*grado/gi, '').trim();

export const textoGrupo = ({ grupo }: Pick<ClaseDelDia, 'grupo'>) => sinGrado(grupo);
export const textoGrado = ({ grado }: Pick<ClaseDelDia, 'grado'>) => sinGrado(grado).replaceAll('°', '').trim();
/** Writes grade and group of any class or assignment, as "3 B". */
export const textoGradoYGrupo = (clase: Pick<ClaseDelDia, 'grado' | 'grupo'>): string =>
  nombrarGrupo({ grado: textoGrado(clase), grupo: textoGrupo(clase) });
export const textoHorario = ({ inicio, fin }: Pick<ClaseDelDia, 'inicio' | 'fin'>) => `${inicio} - ${fin}`;

export const estaEnCurso = ({ estaActiva, estadoLista }: ClaseDelDia) => estaActiva || estadoLista === 'EN_CURSO';

export const estaRegistrada = (clase: ClaseDelDia) =>
  clase.asistenciaTomada || clase.estadoLista === 'COMPLETADA' || estaEnCurso(clase);

export const pedirClases = (fecha: string): Promise<ClaseDelDia[]> =>
  pedir('/api/profesor-asistencia/clases-del-dia', {
    filtros: { fecha },
    leer: ({ data }) => listaDe(data, leerClase),
  });

/** Asks for the school's classes that are open now, and gives them as the server writes them. */
export const pedirClasesActivas = (): Promise<Registro[]> =>
  pedir('/api/qr/clases-activas', { leer: ({ clases }) => listaDe(clases, (clase) => clase) });

const leerActivada = (cruda: Registro) => ({
  idClase: cruda.idClase as string | number | undefined,
  horaActivacion: texto(cruda, 'horaActivacion'),
  esRetardoDocente: siNo(cruda, 'esRetardoDocente'),
  esAnticipado: siNo(cruda, 'esAnticipado'),
  minutosDesfase: numero(cruda, 'minutosDesfase'),
  toleranciaMinutos: numero(cruda, 'toleranciaMinutos'),
});

export type ClaseActivada = Partial<ReturnType<typeof leerActivada>>;

/** Opens a class for marks. The server may refuse, with its reason. */
export const activarClase = (idHorarioClase: string) =>
  intentar('/api/profesor-clases/activar', {
    cuerpo: { idHorarioClase },
    leer: ({ data }): ClaseActivada => leerActivada(registroDe(data)),
    aunqueSeCierre: true,
  });
