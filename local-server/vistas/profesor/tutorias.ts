import { agrupar } from '../../../src/runtime/agrupar';
import { agruparEnOrden } from '../../agrupar';
import { type Alumno, type Clase, nombreDeTutor, type Profesor } from '../../modelo/tipos';
import { sumarDias } from '../../reloj';
import { contarJornadas, type DiaEnPuerta, diasEnPuerta } from '../../tienda/asistencia/jornada';
import { type MarcaEnClase, marcasEnClase } from '../../tienda/asistencia/marcas-en-clase';
import { destinatariosDe } from '../../tienda/avisos/mensajes';
import { clasesActivas, tutoriaDe, tutoriasDe } from '../../tienda/personas/tutorias';
import { diasDeAnalisis, evaluarRiesgos, NIVELES, type Riesgo } from '../../tienda/riesgo/riesgo';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { identidadDe } from '../identidad';
import { generalesDeClases } from '../personal/reportes-clases';
import { resumenDePlantel } from '../personal/reportes-plantel';

const NOMBRES = ['Sin riesgo', 'Bajo', 'Medio', 'Alto', 'Crítico'];
const COLORES = ['#10B981', '#3B82F6', '#F59E0B', '#EF4444', '#7C3AED'];

const vistaClase = (tienda: Tienda, { Id_Grado, Id_Grupo, Id_Turno }: Clase) => ({
  Id_Grado,
  Id_Grupo,
  Id_Turno,
  ...nombresDeClase(tienda, { Id_Grado, Id_Grupo, Id_Turno }),
  TotalAlumnos: tienda.alumnosDe({ Id_Grado, Id_Grupo, Id_Turno }).length,
});

const vistaCiclo = (tienda: Tienda) => ({ Nombre_Ciclo: tienda.cicloActivo()?.Nombre_Ciclo });

export const vistaMisGrupos = (tienda: Tienda, profesor: Profesor) =>
  tutoriasDe(tienda, profesor).map((tutoria) => ({
    Id_Asignacion: tutoria.Id_Asignacion,
    Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo,
    ...vistaClase(tienda, tutoria),
  }));

/** Lists all classes of the school with their tutors. */
export const vistaGruposActivos = (tienda: Tienda, { Id_Profesor }: Profesor) => ({
  ciclo: vistaCiclo(tienda),
  grupos: clasesActivas(tienda).map((clase) => {
    const tutoria = tutoriaDe(tienda, clase);
    return {
      ...vistaClase(tienda, clase),
      Id_Asignacion: tutoria?.Id_Asignacion ?? null,
      Tiene_Tutor: tutoria !== undefined,
      Es_Mi_Grupo: tutoria?.Id_Profesor === Id_Profesor,
      Tutor_Nombre: (tutoria && tienda.profesores.get(tutoria.Id_Profesor)?.Nombre_Completo) ?? null,
    };
  }),
});

const QUINCENA = 14;

/** Tells whether the student was absent more often in these two weeks than in the two before. */
function tendencia(tienda: Tienda, alumno: Alumno) {
  const faltas = (antes: number) => {
    const fechas = Array.from({ length: QUINCENA }, (_, lugar) => sumarDias(tienda.reloj.hoy(), -antes - lugar));
    return contarJornadas(tienda, [alumno], fechas).FALTA;
  };
  const cambio = faltas(0) - faltas(QUINCENA);
  return cambio > 0 ? 'Al alza' : cambio < 0 ? 'A la baja' : 'Estable';
}

function vistaTutorado(tienda: Tienda, riesgo: Riesgo, dias: DiaEnPuerta[], marcas: MarcaEnClase[]) {
  const { alumno, nivel, score } = riesgo;
  const enPuerta = resumenDePlantel(dias);
  const [tutor] = destinatariosDe(tienda, alumno);
  return {
    ...identidadDe(alumno),
    CURP: alumno.CURP,
    Porcentaje_Plantel: enPuerta.PorcentajeAsistencia,
    Porcentaje_Clases: generalesDeClases(marcas).PorcentajeAsistencia,
    Asistencias_Plantel: enPuerta.Puntuales,
    Retardos_Plantel: enPuerta.ConRetraso,
    Faltas_Plantel: enPuerta.Faltas,
    EWS_Nivel: nivel,
    EWS_Score: Math.round(score * 100),
    EWS_Tendencia: tendencia(tienda, alumno),
    Id_Tutor: tutor?.Id ?? null,
    Tutor_Nombre: tutor ? nombreDeTutor(tutor) : null,
    Tutor_Telefono: tutor?.Telefono ?? null,
    TelLegacy: alumno.telefonoTutor ?? null,
  };
}

/** Tells how a class stands, on the days that early warning looks at. */
export function vistaMetricas(tienda: Tienda, clase: Clase) {
  const fechas = diasDeAnalisis(tienda);
  const alumnos = tienda.alumnosDe(clase);
  const dias = diasEnPuerta(tienda, alumnos, fechas);
  const marcas = marcasEnClase(tienda, alumnos, fechas);
  const porAlumno = <Uno extends { alumno: Alumno }>(todos: Uno[]) =>
    new Map(agrupar(todos, ({ alumno }) => String(alumno.Id_Alumnado)));
  const [susDias, susMarcas] = [porAlumno(dias), porAlumno(marcas)];
  const tutorados = evaluarRiesgos(tienda, alumnos).map((riesgo) => {
    const id = String(riesgo.alumno.Id_Alumnado);
    return vistaTutorado(tienda, riesgo, susDias.get(id) ?? [], susMarcas.get(id) ?? []);
  });
  const porNivel = NIVELES.map(([, nivel]) => tutorados.filter(({ EWS_Nivel }) => EWS_Nivel === nivel).length);
  const [, , alumnosMedios = 0, alumnosAltos = 0, alumnosCriticos = 0] = porNivel;
  const materias = agruparEnOrden(marcas, ({ horario }) =>
    tienda.materiaDe(tienda.asignacionDe(horario).Id_Materia),
  ).map(([materia, suyas]) => ({ materia, ...generalesDeClases(suyas) }));
  return {
    ciclo: vistaCiclo(tienda),
    kpis: {
      totalAlumnos: alumnos.length,
      promedioAsistenciaPlantel: resumenDePlantel(dias).PorcentajeAsistencia,
      promedioAsistenciaClases: generalesDeClases(marcas).PorcentajeAsistencia,
      alumnosEnRiesgo: alumnosCriticos + alumnosAltos + alumnosMedios,
      alumnosCriticos,
      alumnosAltos,
      alumnosMedios,
    },
    graficaMateriasBarras: {
      labels: materias.map(({ materia }) => materia),
      asistencias: materias.map(({ Asistencias }) => Asistencias),
      retardos: materias.map(({ Retardos }) => Retardos),
      faltas: materias.map(({ Inasistencias }) => Inasistencias),
    },
    graficaRiesgoDonut: { labels: NOMBRES, data: porNivel, colors: COLORES },
    alumnos: tutorados,
  };
}
