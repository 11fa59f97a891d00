import { agrupar, agruparEnOrden } from '../agrupar';
import type { Alumno, Dia } from '../modelo/tipos';
import { diaSemana, fechaDe, sumarDias } from '../reloj';
import { leerAlumnos } from '../rutas/leer';
import { diasEnPuerta } from '../tienda/jornada';
import { marcasEnClase } from '../tienda/marcas-en-clase';
import type { Tienda } from '../tienda/tienda';
import { bajo } from './nombres';
import { porcentaje } from './recuentos';

/** How attendance goes in the whole school, for the staff home. */

/** A school day or a lesson of one student. */
interface Falta {
  alumno: Alumno;
  fecha: Dia;
  falto: boolean;
}

const [SEMANA, MES] = [7, 30];

/** Below this share of their days or lessons, students are about to fail through their absences. */
const EN_RIESGO = 80;

/** Below this one somebody should look at them. */
const POR_VIGILAR = 90;

const ultimosDias = (tienda: Tienda, cuantos: number) =>
  Array.from({ length: cuantos }, (_, lugar) => sumarDias(tienda.reloj.hoy(), lugar - cuantos + 1));

const enPuerta = (tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): Falta[] =>
  diasEnPuerta(tienda, alumnos, fechas).map(({ alumno, fecha, estado }) => ({
    alumno,
    fecha,
    falto: estado === 'FALTA',
  }));

const enClase = (tienda: Tienda, alumnos: Alumno[], fechas: Dia[]): Falta[] =>
  marcasEnClase(tienda, alumnos, fechas).map(({ alumno, fecha, estado }) => ({
    alumno,
    fecha,
    falto: estado === 'AUSENTE',
  }));

function contar(dias: Falta[]) {
  const faltas = dias.filter(({ falto }) => falto).length;
  const asistencias = dias.length - faltas;
  return { faltas, asistencias, total: dias.length, asistencia: porcentaje(asistencias, dias.length) };
}

const desde = (dias: Falta[], primero: Dia) => dias.filter(({ fecha }) => fecha >= primero);

function resumir(tienda: Tienda, dias: Falta[], esDiaNoLaborable: boolean) {
  const hoy = tienda.reloj.hoy();
  return {
    hoy: contar(desde(dias, hoy)).asistencia,
    semana: contar(desde(dias, sumarDias(hoy, 1 - SEMANA))).asistencia,
    mes: contar(dias).asistencia,
    esDiaNoLaborable,
  };
}

/** Days without school are no absences: there are seven others. */
const tendencia = (dias: Falta[]) =>
  agrupar(dias, ({ fecha }) => fecha)
    .slice(-SEMANA)
    .map(([fecha, suyos]) => {
      const { asistencia, asistencias, faltas } = contar(suyos);
      return {
        DiaSemana: `${diaSemana(fecha).slice(0, 3)} ${fechaDe(fecha).getDate()}`,
        PorcentajeAsistencia: asistencia,
        TotalAsistencias: asistencias,
        TotalFaltas: faltas,
      };
    });

const claseDe = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Alumno) => ({
  NomGrado: tienda.grados.get(Id_Grado ?? '')?.NomGrado ?? '',
  Grupo: tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? '',
  Turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '',
});

const porClase = <Uno extends { alumno: Alumno }>(lista: Uno[]) =>
  agruparEnOrden(lista, ({ alumno: { Id_Grado, Id_Grupo, Id_Turno } }) =>
    [Id_Grado, Id_Grupo, Id_Turno].join(),
  ).flatMap(([, suyos]) => suyos.slice(0, 1).map(({ alumno }) => ({ alumno, suyos })));

const grupos = (tienda: Tienda, dias: Falta[]) =>
  porClase(desde(dias, sumarDias(tienda.reloj.hoy(), 1 - SEMANA)))
    .map(({ alumno, suyos }) => {
      const { asistencia, asistencias, total } = contar(suyos);
      return {
        ...claseDe(tienda, alumno),
        PorcentajeAsistencia: asistencia,
        TotalEsperado: total,
        TotalAsistencias: asistencias,
      };
    })
    .sort((uno, otro) => uno.PorcentajeAsistencia - otro.PorcentajeAsistencia);

const porAlumno = (dias: Falta[]) =>
  agrupar(dias, ({ alumno }) => String(alumno.Id_Alumnado)).flatMap(([, suyos]) =>
    suyos.slice(0, 1).map(({ alumno }) => ({ alumno, ...contar(suyos) })),
  );

const enRiesgo = (dias: Falta[]) => porAlumno(dias).filter(({ asistencia }) => asistencia < EN_RIESGO);

function alertas(tienda: Tienda, plantel: Falta[], clases: Falta[]) {
  const [dePlantel, deClases] = [enRiesgo(plantel), enRiesgo(clases)];
  const deAlguna = porClase([...dePlantel, ...deClases]);
  const cuantos = (suyos: { alumno: Alumno }[], lista: { alumno: Alumno }[]) =>
    suyos.filter((uno) => lista.includes(uno)).length;
  return {
    total: new Set([...dePlantel, ...deClases].map(({ alumno }) => alumno)).size,
    totalPlantel: dePlantel.length,
    totalClase: deClases.length,
    gruposEnRiesgo: deAlguna.map(({ alumno, suyos }) => {
      const { NomGrado, Grupo, Turno } = claseDe(tienda, alumno);
      return {
        NombreGrupo: `Grupo ${Grupo}`,
        Grado: NomGrado,
        Turno,
        AlertasPlantel: cuantos(suyos, dePlantel),
        AlertasClase: cuantos(suyos, deClases),
      };
    }),
  };
}

export function vistaEstadisticas(tienda: Tienda) {
  const alumnos = leerAlumnos(tienda);
  const hoy = tienda.reloj.hoy();
  const dias = ultimosDias(tienda, MES);
  const plantel = enPuerta(tienda, alumnos, dias);
  const clases = enClase(tienda, alumnos, dias);
  const hayPlantel = alumnos.some((alumno) => tienda.plantelDelDia(alumno, hoy));
  const hayClases = [...tienda.horariosClase.values()].some((horario) => tienda.esLectivo(horario, hoy));
  return {
    alertasCriticas: alertas(tienda, plantel, clases),
    asistenciaPlantel: resumir(tienda, plantel, !hayPlantel),
    asistenciaClases: resumir(tienda, clases, !hayClases),
    tendenciaPlantel: tendencia(plantel),
    tendenciaClases: tendencia(clases),
    gruposCriticosPlantel: grupos(tienda, plantel),
    gruposCriticosClases: grupos(tienda, clases),
  };
}

/** Who has missed most of so many days at the gate, the worst first. */
export const vistaAlumnosEnRiesgo = (tienda: Tienda, dias: number) =>
  porAlumno(enPuerta(tienda, leerAlumnos(tienda), ultimosDias(tienda, dias)))
    .filter(({ asistencia }) => asistencia < POR_VIGILAR)
    .sort((uno, otro) => uno.asistencia - otro.asistencia)
    .map(({ alumno, asistencia, faltas }) => {
      const { NomGrado, Grupo, Turno } = claseDe(tienda, alumno);
      return {
        Id_Alumnado: alumno.Id_Alumnado,
        ...bajo(alumno.Nombre_Completo, 'Nombre_Completo', 'NombreAlumno'),
        ...bajo(alumno.Nro_de_Control, 'Nro_de_Control', 'NroControl'),
        ...bajo(NomGrado, 'NomGrado', 'Grado'),
        Grupo,
        Turno,
        ...bajo(asistencia, 'PorcentajeAsistencia', 'Porcentaje_Asistencia'),
        ...bajo(faltas, 'TotalFaltas', 'Total_Faltas'),
      };
    });
