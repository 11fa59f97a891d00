import { esRegistro, idDe, primero, type Registro, texto } from '../../../runtime/registro';
import { formatHora } from '../../comun/horas';
import { comoClaseDelPase } from '../../offline/almacen/dia';

/** The same group's class right before this one, with the marks that were taken there. */
export interface ClasePrevia {
  id_horario_clase: string | number;
  nombre_materia?: string;
  hora_inicio?: string;
  hora_fin?: string;
  asistencias_registradas: number;
  desglose: Record<'presentes' | 'ausentes' | 'retardos' | 'justificados', number>;
}

/** One of the teacher's classes on one day. Its id is that of the weekly slot: it comes back every week. */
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

const numero = (valor: unknown) => Number(valor) || 0;

export function leerClasePrevia(cruda: unknown): ClasePrevia | null {
  if (!esRegistro(cruda) || !idDe(cruda.id_horario_clase)) return null;
  const { presentes, ausentes, retardos, justificados } = esRegistro(cruda.desglose) ? cruda.desglose : {};
  return {
    id_horario_clase: cruda.id_horario_clase as string | number,
    nombre_materia: texto(cruda, 'nombre_materia'),
    hora_inicio: formatHora(texto(cruda, 'hora_inicio', 'Hora_Inicio')),
    hora_fin: formatHora(texto(cruda, 'hora_fin', 'Hora_Fin')),
    asistencias_registradas: numero(cruda.asistencias_registradas),
    desglose: {
      presentes: numero(presentes),
      ausentes: numero(ausentes),
      retardos: numero(retardos),
      justificados: numero(justificados),
    },
  };
}

/** A class as the server, the device's copy or the timetable gives it. What else it carries stays with it. */
export function leerClase(cruda: Registro): ClaseDelDia {
  const clase = comoClaseDelPase(cruda);
  return {
    ...clase,
    Id_Horario_Clase: (clase.Id_Horario_Clase ?? '') as string | number,
    Id_Materia: texto(clase, 'Id_Materia', 'id_materia'),
    Nombre_Materia: texto(clase, 'Nombre_Materia') || 'Sin materia',
    Nombre_Grupo: texto(clase, 'Nombre_Grupo'),
    Grado: texto(clase, 'Grado', 'grado'),
    Aula: texto(clase, 'Aula', 'aula'),
    Hora_Inicio: formatHora(texto(clase, 'Hora_Inicio')),
    Hora_Fin: formatHora(texto(clase, 'Hora_Fin')),
    Total_Alumnos: numero(primero(clase, 'Total_Alumnos', 'total_alumnos')),
    clase_activa: Boolean(clase.clase_activa),
    Asistencia_Tomada: Boolean(clase.Asistencia_Tomada),
    clase_previa_consecutiva: leerClasePrevia(clase.clase_previa_consecutiva),
    tiene_clase_siguiente: Boolean(clase.tiene_clase_siguiente),
  };
}

const sinGrado = (nombre: string) => nombre.replace(/°?\s*grado/gi, '').trim();

export const textoGrupo = ({ Nombre_Grupo }: ClaseDelDia) => sinGrado(Nombre_Grupo);
export const textoGrado = ({ Grado }: ClaseDelDia) => sinGrado(Grado).replaceAll('°', '').trim();
export const textoHorario = ({ Hora_Inicio, Hora_Fin }: Pick<ClaseDelDia, 'Hora_Inicio' | 'Hora_Fin'>) =>
  `${Hora_Inicio} - ${Hora_Fin}`;

export const estaEnCurso = ({ clase_activa, estado_lista }: ClaseDelDia) => clase_activa || estado_lista === 'EN_CURSO';

export const estaRegistrada = (clase: ClaseDelDia) =>
  clase.Asistencia_Tomada || clase.estado_lista === 'COMPLETADA' || estaEnCurso(clase);
