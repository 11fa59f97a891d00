import { agrupar } from '../../../src/runtime/agrupar';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno, Dia, Profesor } from '../../modelo/tipos';
import { diaSemana, masTarde, minutosDe, semanaDesde, sumarDias } from '../../reloj';
import { marcaDe } from '../../tienda/asistencia/asistencia';
import { type MarcaEnClase, marcasEnClase } from '../../tienda/asistencia/marcas-en-clase';
import { enOrdenDeLista, type Tienda } from '../../tienda/tienda';
import { contarEstados, porcentaje } from '../recuentos';

/** Gives the attendance in per cent as the teacher's report explains it: who came late has not attended the whole class. */
const porcentajePuntual = (marcas: MarcaEnClase[]) => {
  const { presentes, justificados } = contarEstados(marcas);
  return porcentaje(presentes + justificados, marcas.length);
};

/** Lists whom a class had on any of these days; without one, whom it has now. */
const alumnosEn = (tienda: Tienda, horario: HorarioClase, fechas: Dia[]) => {
  const dias = fechas.length ? fechas : [tienda.reloj.hoy()];
  return enOrdenDeLista([...new Set(dias.flatMap((fecha) => tienda.alumnosEnClase(horario, fecha)))]);
};

/**
 * Gives the week that tells which lessons of the last cycle are reported: its own last one, in the holidays and until it
 * has been over for a month, and later the first of this cycle.
 */
function semanaDelCicloPasado(tienda: Tienda): Dia[] {
  const hoy = tienda.reloj.hoy();
  const { Fecha_Inicio = '' } = tienda.cicloEnCurso() ?? {};
  const finales = tienda.ciclos.flatMap(({ Fecha_Fin }) => (Fecha_Fin < hoy ? Fecha_Fin : [])).sort();
  const ultimo = finales.at(-1);
  const seReporta = ultimo && hoy < masTarde(Fecha_Inicio, sumarDias(ultimo, 31));
  return semanaDesde(seReporta ? sumarDias(ultimo, -6) : Fecha_Inicio);
}

/**
 * Lists what a teacher has given in this cycle, or before the holidays, and gives no more: it can still be reported.
 */
export function horariosAnteriores(tienda: Tienda, { Id_Profesor }: Profesor): HorarioClase[] {
  const siguen = tienda.horariosDe(Id_Profesor);
  const semana = semanaDelCicloPasado(tienda);
  /** Tells whether a lesson of last year was given then: it may have gone on until the class had its new timetable. */
  const siguioDandola = ({ Id_Horario_Clase }: HorarioClase) =>
    tienda
      .decisionesDe(Id_Horario_Clase)
      .some((horario) =>
        semana.some((fecha) => tienda.esSuya(horario, Id_Profesor, fecha) && tienda.estabaEnHorario(horario, fecha)),
      );
  return [...tienda.horariosClase].flatMap(([clave, horario]) => {
    const suya = tienda.asignacionDe(horario);
    const { Id_Horario_Clase } = horario;
    const laDio = suya.Id_Profesor === Id_Profesor ? tienda.seDejoDeDar(horario) : tienda.laTuvo(horario, Id_Profesor);
    const enEsteCiclo = tienda.haTerminado({ Periodo_Escolar: suya.Periodo_Escolar }) ? siguioDandola(horario) : laDio;
    return clave === Id_Horario_Clase && enEsteCiclo && !siguen.includes(horario) ? horario : [];
  });
}

/** Reports how a class of the timetable was attended on these days, as far as the teacher had it. */
export function vistaReporte(tienda: Tienda, { Id_Profesor }: Profesor, horario: HorarioClase, fechas: Dia[]) {
  const { Id_Horario_Clase } = horario;
  const suyas = fechas.filter((fecha) => {
    const deEseDia = tienda.horarioEn(Id_Horario_Clase, fecha) ?? horario;
    const esSuya = [deEseDia, horario].some((una) => tienda.esSuya(una, Id_Profesor, fecha));
    return deEseDia.Dia_Semana === diaSemana(fecha) && esSuya;
  });
  const alumnos = alumnosEn(tienda, horario, suyas);
  const marcas = marcasEnClase(tienda, alumnos, suyas).filter(
    (una) => una.horario.Id_Horario_Clase === Id_Horario_Clase,
  );
  const porAlumno = new Map(agrupar(marcas, ({ alumno }) => alumno.Nro_de_Control));
  return {
    estadisticas: contarEstados(marcas),
    tendencia: agrupar(marcas, ({ fecha }) => fecha).map(([fecha, delDia]) => ({
      fecha,
      porcentaje_asistencia: porcentajePuntual(delDia),
    })),
    alumnos: alumnos.map(({ Id_Alumnado, Nombre_Completo, Nro_de_Control }) => {
      const propias = porAlumno.get(Nro_de_Control) ?? [];
      const { presentes, ausentes, retardos, justificados } = contarEstados(propias);
      return {
        Id_Alumnado,
        Nombre_Completo,
        Presentes: presentes,
        Ausentes: ausentes,
        Retardos: retardos,
        Justificados: justificados,
        Porcentaje: porcentajePuntual(propias),
      };
    }),
  };
}

const FINALES: Record<EstadoMarca, string> = {
  PRESENTE: 'ASISTENCIA',
  RETARDO: 'ASISTENCIA',
  JUSTIFICADO: 'JUSTIFICADO',
  AUSENTE: 'INASISTENCIA',
  EN_PAUSA: 'ASISTENCIA_PARCIAL',
};

/** Counts the minutes that a student was out of the room on passes from which he has come back. */
function minutosFuera(tienda: Tienda, { Id_Horario_Clase }: HorarioClase, fecha: Dia, { Id_Alumnado }: Alumno): number {
  let desde: string | undefined;
  let minutos = 0;
  for (const uno of tienda.movimientos) {
    if (uno.Id_Horario_Clase !== Id_Horario_Clase || uno.fecha !== fecha || uno.Id_Alumnado !== Id_Alumnado) continue;
    if (uno.tipo_movimiento === 'SALIDA_TEMPORAL') desde = uno.momento;
    if (uno.tipo_movimiento !== 'REINGRESO' || !desde) continue;
    minutos += minutosDe(uno.momento.slice(11, 16)) - minutosDe(desde.slice(11, 16));
    desde = undefined;
  }
  return minutos;
}

/** Reports one class as it was held. */
export function vistaSesion(tienda: Tienda, horario: HorarioClase, fecha: Dia) {
  const asignacion = tienda.asignacionDe(horario);
  const alumnos = tienda.alumnosEnClase(horario, fecha).map((alumno) => {
    const marca = marcaDe(tienda, horario, fecha, alumno);
    const estado = marca?.Estado_Asistencia;
    const vino = estado !== undefined && estado !== 'AUSENTE' && estado !== 'JUSTIFICADO';
    const minutosAusente = minutosFuera(tienda, horario, fecha, alumno);
    return {
      numeroControl: alumno.Nro_de_Control,
      nombreAlumno: alumno.Nombre_Completo,
      horaEntrada: vino ? marca?.hora : null,
      horaSalida: vino ? horario.Hora_Fin : null,
      minutosAusente,
      estadoFinal: !estado ? null : vino && minutosAusente > 0 ? 'ASISTENCIA_PARCIAL' : FINALES[estado],
      retardo: estado === 'RETARDO',
    };
  });
  const con = (...finales: string[]) =>
    alumnos.filter(({ estadoFinal }) => estadoFinal && finales.includes(estadoFinal)).length;
  const [asistencias, asistenciasParciales] = [con('ASISTENCIA', 'JUSTIFICADO'), con('ASISTENCIA_PARCIAL')];
  const [vinieron, inasistencias] = [asistencias + asistenciasParciales, con('INASISTENCIA')];
  return {
    clase: {
      materia: tienda.materiaDe(asignacion.Id_Materia),
      grupo: `${asignacion.Id_Grado} ${asignacion.Id_Grupo}`,
      profesor: tienda.quienLaDio(horario, fecha),
      fecha,
      horaInicio: horario.Hora_Inicio,
      horaFin: horario.Hora_Fin,
      aula: horario.Aula,
    },
    resumen: {
      totalAlumnos: alumnos.length,
      asistencias,
      asistenciasParciales,
      inasistencias,
      retardos: alumnos.filter(({ retardo }) => retardo).length,
      porcentajeAsistencia: porcentaje(vinieron, vinieron + inasistencias),
    },
    alumnos,
  };
}
