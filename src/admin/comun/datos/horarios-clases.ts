import { horaDeMinutos, leerHora } from '../../../runtime/formato/hora-escolar';
import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto, unoDe } from '../../../runtime/registro';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { type Clase, leerClase } from './clase';
import { leerEstado, leerHorario, leerProximo, type Proximo } from './horarios';
import { type Fila, pedirRelevos, type Relevo } from './importacion-horarios';

const RAIZ = '/api/horarios-clases';

const leerHorarioClase = (crudo: Registro) => ({
  ...leerHorario(crudo, 'Id_Horario_Clase'),
  idAsignacion: idDe(crudo.Id_Asignacion),
  idMateria: idDe(crudo.Id_Materia),
  materia: texto(crudo, 'Nombre_Materia'),
  clave: texto(crudo, 'Clave_Materia'),
  /** Name of the school year, where it isn't the current one. */
  ciclo: texto(crudo, 'Nombre_Ciclo'),
  idProfesor: idDe(crudo.Id_Profesor),
  profesor: texto(crudo, 'Nombre_Profesor'),
  /** Id of the school hours that it is linked to. */
  idPlantel: idDe(crudo.Id_Horario),
  inicio: leerHora(crudo.Hora_Inicio),
  fin: leerHora(crudo.Hora_Fin),
  aula: texto(crudo, 'Aula'),
});

/** Class of the week. Times are `HH:MM`, and what the server leaves out is empty. */
export type HorarioClase = ReturnType<typeof leerHorarioClase>;

/** "lunes de 07:00 a 07:50" */
export const cuando = ({ dia, inicio, fin }: HorarioClase) => `${dia.toLowerCase()} de ${inicio} a ${fin}`;

export const pedirHorariosClases = () => pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerHorarioClase) });

interface ProximaClase extends Proximo, Clase {
  materia: string;
  profesor: string;
  aula: string;
  inicio: string;
  fin: string;
}

const leerProxima = (crudo: Registro): ProximaClase => ({
  ...leerProximo(crudo, 'Estado_Clase', 'Minutos_Para_Terminar'),
  ...leerClase(crudo),
  materia: texto(crudo, 'Nombre_Materia'),
  profesor: texto(crudo, 'Nombre_Profesor'),
  aula: texto(crudo, 'Aula'),
  inicio: leerHora(crudo.Hora_Inicio),
  fin: leerHora(crudo.Hora_Fin),
});

export const pedirProximasClases = () =>
  pedir(`${RAIZ}/proximas-terminar`, { leer: ({ data }) => listaDe(data, leerProxima) });

/** Codes of one class of students. */
export type Grupo = Pick<Clase, 'idGrado' | 'idGrupo' | 'idTurno'>;

const filtrosDe = ({ idGrado, idGrupo, idTurno }: Grupo) => ({ grado: idGrado, grupo: idGrupo, turno: idTurno });

/** Asks on which days the school has hours for a class. */
export const pedirDiasDelPlantel = (grupo: Grupo): Promise<string[]> =>
  pedir(`${RAIZ}/horarios-plantel`, {
    filtros: filtrosDe(grupo),
    leer: ({ data }) => listaDe(data, (crudo) => texto(crudo, 'Dia_Semana')),
  });

/** Week of one class, with the school's hours on its first day. */
export interface Semana {
  clases: HorarioClase[];
  total: number;
  entrada: string;
  salida: string;
}

export const pedirSemana = (grupo: Grupo): Promise<Semana> =>
  pedir(`${RAIZ}/parrilla`, {
    filtros: filtrosDe(grupo),
    leer: ({ data }) =>
      unoDe(data, (crudo) => {
        const clases = listaDe(crudo.clases, leerHorarioClase);
        const [plantel = {}] = listaDe(crudo.horariosPlantel, registroDe);
        return {
          clases,
          total: numero(crudo, 'totalClases') ?? clases.length,
          entrada: leerHora(plantel.Hra_Entrada),
          salida: leerHora(plantel.Hra_Salida),
        };
      }),
  });

/** A class as it is planned: a new one on several days, or one that is there already, on its day. */
export interface Programada {
  id?: string | undefined;
  datos: Datos;
  dias: readonly string[];
}

const lugarDe = ({ idAsignacion, inicio, fin, idPlantel, aula }: Datos) => ({
  Id_Asignacion: idAsignacion,
  Hora_Inicio: inicio,
  Hora_Fin: fin,
  Id_Horario: idPlantel || null,
  Aula: aula || null,
});

const cuerpoDe = (datos: Datos) => ({
  ...lugarDe(datos),
  Id_Materia: datos.idMateria,
  Id_Grado: datos.idGrado,
  Id_Grupo: datos.idGrupo,
  Id_Turno: datos.idTurno,
});

/** Asks why a class can't be given on that day; the text is empty where it can. A class is not in its own way. */
export const buscarChoque = ({ id, datos }: Programada, dia: string, corte?: AbortSignal): Promise<string> =>
  pedir(`${RAIZ}/validar-solapamiento`, {
    cuerpo: { ...lugarDe(datos), Dia_Semana: dia, ...(id && { Id_Horario_Clase_Excluir: id }) },
    corte,
    leer: ({ data }) =>
      unoDe(data, (crudo) =>
        siNo(crudo, 'tieneSolapamientos')
          ? texto(registroDe(crudo.detalle), 'docente', 'grupo', 'aula') || 'Conflicto de horario detectado'
          : '',
      ),
  });

/** Tells whether the class stands in the timetable already, on all its days. */
export async function estaProgramada({ datos, dias }: Programada): Promise<boolean> {
  const { idAsignacion = '', inicio = '', fin = '', aula } = datos;
  const suyas = (await pedirHorariosClases()).filter((una) =>
    tieneLoEscrito(una, { idAsignacion, inicio, fin, aula: aula || una.aula }),
  );
  return dias.every((dia) => suyas.some((una) => una.dia === dia));
}

/** Adds the same class on all those days, and gives the server's message. */
export const programarClases = ({ datos, dias }: Programada): Promise<string> =>
  pedir(RAIZ, {
    cuerpo: { ...cuerpoDe(datos), Dias: dias },
    leer: ({ data, message }) => texto({ message, ...registroDe(data) }, 'message'),
  });

export const cambiarClase = ({ id, datos, dias: [dia] }: Programada) =>
  pedir(`${RAIZ}/${id}`, { metodo: 'PUT', cuerpo: { ...cuerpoDe(datos), Dia_Semana: dia } });

export const borrarClase = (id: string) => pedir(`${RAIZ}/${id}`, { metodo: 'DELETE' });

export const pedirEstadoClase = (id: string) =>
  pedir(`${RAIZ}/estado/${id}`, {
    leer: ({ data }) => unoDe(data, (crudo) => leerEstado(crudo, id, ['Hora_Inicio', 'Hora_Fin'])),
  });

/** Asks for a class as it is planned, without what holds for a while. */
export async function pedirClaseSinAjuste(clase: HorarioClase): Promise<HorarioClase> {
  const { propio } = await pedirEstadoClase(clase.id);
  return { ...clase, inicio: horaDeMinutos(propio.inicio), fin: horaDeMinutos(propio.fin) };
}

export const ajustarClase = (id: string, nuevaHoraInicio: string, nuevaHoraFin: string) =>
  pedir(`${RAIZ}/ajustar/${id}`, { cuerpo: { nuevaHoraInicio, nuevaHoraFin } });

export const restaurarClase = (id: string) => pedir(`${RAIZ}/restaurar/${id}`, { metodo: 'POST' });

/** Asks what a file would take the place of, in each school year that it may be for. */
export const pedirRelevosDeClases = (horarios: readonly Fila[]): Promise<Relevo[]> =>
  pedirRelevos('horarios-clases', horarios, (crudo) => {
    const clase = leerHorarioClase(crudo);
    return { id: clase.id, nombre: `${clase.materia}, ${cuando(clase)}` };
  });

/** One of the weekly classes that a teacher gives of a subject. */
export interface Modulo {
  dia: string;
  inicio: string;
  fin: string;
  aula: string;
}

/** Gives a class of students its week of a subject, with the teacher's assignment if that is missing. */
export const inyectarAgenda = (datos: Datos, modulos: readonly Modulo[]) =>
  pedir(`${RAIZ}/inyeccion-asistida`, {
    cuerpo: {
      idProfesor: datos.idProfesor,
      idMateria: datos.idMateria,
      idGrado: datos.idGrado,
      idGrupo: datos.idGrupo?.toUpperCase(),
      idTurno: datos.idTurno,
      periodoEscolar: datos.periodo,
      aulaDefault: datos.aula,
      modulos: modulos.map(({ dia, inicio, fin, aula }) => ({
        diaSemana: dia,
        horaInicio: inicio,
        horaFin: fin,
        aula: aula.trim() || datos.aula,
      })),
    },
    leer: (respuesta) => ({
      nuevos: numero(respuesta, 'totalNuevos') ?? modulos.length,
      asignacion: idDe(respuesta.idAsignacion),
    }),
    siSeNiega: 'Error al inyectar horarios',
  });
