import { redondear } from '../../../src/runtime/formato/redondear';
import { promediar } from '../../agrupar';
import { type Alumno, claveDeClase, nombreDeTutor } from '../../modelo/tipos';
import { type Ambito, alumnosDelAmbito, esDelTurno, fechasDe } from '../../tienda/ambito';
import { contarJornadas } from '../../tienda/asistencia/jornada';
import { marcasEnClase } from '../../tienda/asistencia/marcas-en-clase';
import { boletaDe, calificadosDe, trayectoriaDe } from '../../tienda/calificaciones';
import { clasesActivas } from '../../tienda/personas/tutorias';
import { evaluarRiesgos } from '../../tienda/riesgo/riesgo';
import type { Tienda } from '../../tienda/tienda';
import { claseCompleta, nombresDeClase } from '../clase';
import { bajo } from '../nombres';
import { vistaDocentes } from './monitoreo-clases';
import { vistaApoyo } from './monitoreo-puerta';
import { generalesDeClases } from './reportes-clases';

const APROBATORIA = 6;
const BUEN_PROMEDIO = 7.5;
const DIAS_RECIENTES = 15;

/** Writes an average as all pages do. */
const escribirPromedio = (promedio: number | null) => (promedio === null ? null : redondear(promedio).toFixed(1));

const notasDe = (tienda: Tienda, alumnos: Alumno[], { periodo }: Pick<Ambito, 'periodo'>) =>
  alumnos.flatMap((alumno) =>
    (periodo ? trayectoriaDe(tienda, alumno).filter((una) => una.periodo === periodo) : boletaDe(tienda, alumno)).map(
      ({ calificacion }) => calificacion,
    ),
  );

function vistaAcademico(tienda: Tienda, alumnos: Alumno[], ambito: Ambito) {
  const notas = notasDe(tienda, alumnos, ambito);
  const aprobadas = notas.filter((nota) => nota >= APROBATORIA).length;
  return {
    aprobacionPct: notas.length ? Math.round((100 * aprobadas) / notas.length) : null,
    promedioGeneral: escribirPromedio(promediar(notas)),
    aprobadas,
    reprobadas: notas.length - aprobadas,
  };
}

/** Lists the shift's classes, also those beside the chosen one: from here people go on to the next. */
function vistaSemaforo(tienda: Tienda, ambito: Ambito) {
  return clasesActivas(tienda)
    .filter((clase) => esDelTurno(ambito, clase))
    .map((clase) => {
      const alumnos = ambito.periodo ? calificadosDe(tienda, clase, ambito.periodo) : tienda.alumnosDe(clase);
      const promedio = promediar(notasDe(tienda, alumnos, ambito));
      const nombre = nombresDeClase(tienda, clase);
      return {
        ...nombre,
        ...bajo(nombre.NomGrado, 'NomGrado', 'Grado'),
        Id_Grupo: claveDeClase(clase),
        Id_Turno: clase.Id_Turno,
        Aula: claseCompleta(nombre),
        Semaforo: (promedio ?? 10) >= BUEN_PROMEDIO ? 'VERDE' : (promedio ?? 0) >= APROBATORIA ? 'AMARILLO' : 'ROJO',
        Total_Alumnos: alumnos.length,
        Promedio_Formateado: escribirPromedio(promedio) ?? 'Sin calif.',
        Asistencias_Hoy: contarJornadas(tienda, alumnos, [tienda.reloj.hoy()]).vinieron,
      };
    });
}

/** Monitoring's own words for the levels. */
const NIVELES = { CRITICO: 'CRÍTICO', ALTO: 'ALTO', MEDIO: 'MEDIO' };
const esDeCuidado = (nivel: string): nivel is keyof typeof NIVELES => nivel in NIVELES;

/** Lists who may drop out, the most endangered first. */
function vistaRiesgo(tienda: Tienda, alumnos: Alumno[]) {
  const recientes = tienda.reloj.ultimosDias(DIAS_RECIENTES);
  return evaluarRiesgos(tienda, alumnos)
    .sort((uno, otro) => otro.score - uno.score)
    .flatMap(({ alumno, nivel }) => {
      if (!esDeCuidado(nivel)) return [];
      const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
      const ultima = boletaDe(tienda, alumno).at(-1)?.periodo;
      return {
        Nombre_Completo: alumno.Nombre_Completo,
        Nro_de_Control: alumno.Nro_de_Control,
        ...nombresDeClase(tienda, alumno),
        Inasistencias_Recientes: contarJornadas(tienda, [alumno], recientes).FALTA,
        Calificacion_Reciente: promediar(notasDe(tienda, [alumno], { periodo: ultima })),
        NivelRiesgo: NIVELES[nivel],
        NombreTutor: tutor ? nombreDeTutor(tutor) : null,
        TelefonoTutor: tutor?.Telefono ?? null,
      };
    });
}

const PESOS = { docentes: 0.3, alumnos: 0.3, academico: 0.25, retencion: 0.15 };

/** Weighs the parts into one score. What is not known yet weighs nothing. */
function vistaSalud(partes: Record<keyof typeof PESOS, number | null>) {
  const conocidas = Object.entries(partes).flatMap(([parte, valor]) =>
    valor === null ? [] : [{ valor, peso: PESOS[parte as keyof typeof PESOS] }],
  );
  const peso = conocidas.reduce((suma, una) => suma + una.peso, 0);
  const score = Math.round(conocidas.reduce((suma, una) => suma + una.valor * una.peso, 0) / peso);
  return { score, ...bajo(score >= 85 ? 'ÓPTIMO' : score >= 70 ? 'ESTABLE' : 'CRÍTICO', 'estado', 'nivel') };
}

/** Sums up the whole school, or the part that was chosen. */
export function vistaDirectivo(tienda: Tienda, ambito: Ambito) {
  const alumnos = alumnosDelAmbito(tienda, ambito);
  const del = (turno: string) => alumnos.filter(({ Id_Turno }) => Id_Turno?.trim() === turno).length;
  const marcas = generalesDeClases(marcasEnClase(tienda, alumnos, fechasDe(tienda, ambito)));
  const puerta = vistaApoyo(tienda, ambito).resumen;
  const docentes = vistaDocentes(tienda, ambito);
  const academico = vistaAcademico(tienda, alumnos, ambito);
  const alumnosRiesgo = vistaRiesgo(tienda, alumnos);
  const asistenciaPct = marcas.DiasConClases ? marcas.PorcentajeAsistencia : null;
  const enPeligro = alumnosRiesgo.filter(({ NivelRiesgo }) => NivelRiesgo !== 'MEDIO').length;
  return {
    saludInstitucional: vistaSalud({
      docentes: docentes.cumplimientoPct,
      alumnos: asistenciaPct,
      academico: academico.aprobacionPct,
      retencion: alumnos.length ? 100 * (1 - enPeligro / alumnos.length) : null,
    }),
    matricula: { totalFiltrada: alumnos.length, matutino: del('MAT'), vespertino: del('VES') },
    gruposSemaforo: vistaSemaforo(tienda, ambito),
    docentes,
    estudiantes: {
      asistenciaPct,
      presentesClase: marcas.Asistencias,
      retardosClase: marcas.Retardos,
      totalAccesosPuerta: puerta.Total_Accesos_Hoy,
      alumnosEnPlantel: puerta.Alumnos_En_Plantel,
    },
    academico,
    alumnosRiesgo,
  };
}
