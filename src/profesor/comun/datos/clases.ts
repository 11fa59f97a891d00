// A teacher's classes: each is a weekly slot on one of its days.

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
export interface ClasePrevia {
  id_horario_clase: string | number;
  nombre_materia?: string;
  hora_inicio?: string;
  hora_fin?: string;
  asistencias_registradas: number;
  desglose: Record<'presentes' | 'ausentes' | 'retardos' | 'justificados', number>;
}

/** A teacher's class on one day. Its id is that of the weekly slot, and so the same every week. */
export interface ClaseDelDia extends Registro {
  Id_Horario_Clase: string | number;
  Id_Materia: string;
  Nombre_Materia: string;
  Nombre_Grupo: string;
  Grado: string;
  Aula: string;
  /** `HH:MM`, or "--:--". */
  Hora_Inicio: string;
  Hora_Fin: string;
  Total_Alumnos: number;
  clase_activa: boolean;
  estado_lista?: 'EN_CURSO' | 'COMPLETADA' | (string & {});
  Asistencia_Tomada: boolean;
  clase_previa_consecutiva: ClasePrevia | null;
  tiene_clase_siguiente: boolean;
}

const NOMBRES = {
  Id_Horario_Clase: ['idHorarioClase', 'id_horario_clase', 'Id_Clase', 'id'],
  Nombre_Materia: ['nombre_materia', 'materia', 'Materia', 'NomMat'],
  Nombre_Grupo: ['nombre_grupo', 'grupo', 'Grupo'],
  Hora_Inicio: ['hora_inicio', 'horaInicio'],
  Hora_Fin: ['hora_fin', 'horaFin'],
};

/** Gives a class of any list, or of the timetable, the field names that all screens read. */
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
    id_horario_clase: cruda.id_horario_clase as string | number,
    nombre_materia: texto(cruda, 'nombre_materia'),
    hora_inicio: formatearHoraCorta(texto(cruda, 'hora_inicio', 'Hora_Inicio')),
    hora_fin: formatearHoraCorta(texto(cruda, 'hora_fin', 'Hora_Fin')),
    asistencias_registradas: numero(cruda, 'asistencias_registradas') ?? 0,
    desglose: {
      presentes: numero(desglose, 'presentes') ?? 0,
      ausentes: numero(desglose, 'ausentes') ?? 0,
      retardos: numero(desglose, 'retardos') ?? 0,
      justificados: numero(desglose, 'justificados') ?? 0,
    },
  };
}

/** Reads a class of the server, of the device's copy or of the timetable. Its other fields stay. */
export function leerClase(cruda: Registro): ClaseDelDia {
  const clase = conSusNombres(cruda);
  return {
    ...clase,
    Id_Horario_Clase: (clase.Id_Horario_Clase ?? '') as string | number,
    Id_Materia: texto(clase, 'Id_Materia', 'id_materia'),
    Nombre_Materia: texto(clase, 'Nombre_Materia') || 'Sin materia',
    Nombre_Grupo: texto(clase, 'Nombre_Grupo'),
    Grado: texto(clase, 'Grado', 'grado', 'NomGrado'),
    Aula: texto(clase, 'Aula', 'aula'),
    Hora_Inicio: formatearHoraCorta(texto(clase, 'Hora_Inicio')),
    Hora_Fin: formatearHoraCorta(texto(clase, 'Hora_Fin')),
    Total_Alumnos: numero(clase, 'Total_Alumnos', 'total_alumnos') ?? 0,
    clase_activa: siNo(clase, 'clase_activa'),
    Asistencia_Tomada: siNo(clase, 'Asistencia_Tomada'),
    clase_previa_consecutiva: leerClasePrevia(clase.clase_previa_consecutiva),
    tiene_clase_siguiente: siNo(clase, 'tiene_clase_siguiente'),
  };
}

const sinGrado = (nombre: string) => nombre.replace(/°?\s*grado/gi, '').trim();

export const textoGrupo = ({ Nombre_Grupo }: ClaseDelDia) => sinGrado(Nombre_Grupo);
export const textoGrado = ({ Grado }: Pick<ClaseDelDia, 'Grado'>) => sinGrado(Grado).replaceAll('°', '').trim();
/** Writes grade and group, as "3 B". */
export const textoGradoYGrupo = (clase: ClaseDelDia): string =>
  [textoGrado(clase), textoGrupo(clase)].filter(Boolean).join(' ');
export const textoHorario = ({ Hora_Inicio, Hora_Fin }: Pick<ClaseDelDia, 'Hora_Inicio' | 'Hora_Fin'>) =>
  `${Hora_Inicio} - ${Hora_Fin}`;

export const estaEnCurso = ({ clase_activa, estado_lista }: ClaseDelDia) => clase_activa || estado_lista === 'EN_CURSO';

export const estaRegistrada = (clase: ClaseDelDia) =>
  clase.Asistencia_Tomada || clase.estado_lista === 'COMPLETADA' || estaEnCurso(clase);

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
