import { agrupar } from '../../../src/runtime/agrupar';
import { promediar, sumar } from '../../agrupar';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { AjustesDeRiesgo, Factor, NivelRiesgo } from '../../modelo/riesgo';
import type { Alumno, Dia } from '../../modelo/tipos';
import { fechaDe } from '../../reloj';
import { type DiaEnPuerta, diasEnPuerta, vino } from '../asistencia/jornada';
import { recorrerMarcas } from '../asistencia/marcas-en-clase';
import { boletaDe } from '../calificaciones';
import { saldos } from '../cobranza/libro';
import type { Tienda } from '../tienda';
import { ajustesDe } from './ajustes';
import { esperaApoyo, tieneIntervencionActiva, tocaSeguimiento } from './intervenciones';
import { mientrasNadaCambie } from './mientras-nada-cambie';
import { esGrave, incidenciasDe, puntosDe } from './seguimiento';

export const NIVELES: [desde: number, nivel: NivelRiesgo][] = [
  [0, 'SIN_RIESGO'],
  [0.15, 'BAJO'],
  [0.3, 'MEDIO'],
  [0.5, 'ALTO'],
  [0.7, 'CRITICO'],
];

/** Values at which factors are at their worst: share of absences, grade average, failed subjects, points of the log. */
const LO_PEOR = { faltas: 0.2, promedio: 6, reprobadas: 3, puntos: 20 };
const BUEN_PROMEDIO = 8.5;

const UN_DIA = 24 * 3600_000;

const deCeroAUno = (valor: number) => Math.min(1, Math.max(0, valor));

/** Counts a student's days or lessons by how he attended them. */
class Cuenta {
  total = 0;
  faltas = 0;
  retardos = 0;

  sumar(estado: string) {
    this.total++;
    if (estado === 'FALTA' || estado === 'AUSENTE') this.faltas++;
    if (estado === 'RETARDO') this.retardos++;
  }
}

/** A student's school days, and his lessons on them. */
class Asistencia {
  readonly dias: DiaEnPuerta[] = [];
  readonly plantel = new Cuenta();
  readonly clases = new Cuenta();
  /** Lessons missed on days at school. */
  evasiones = 0;
  readonly #enPlantel = new Set<Dia>();

  sumarDia(dia: DiaEnPuerta) {
    this.dias.push(dia);
    this.plantel.sumar(dia.estado);
    if (vino(dia)) this.#enPlantel.add(dia.fecha);
  }

  sumarClase(estado: EstadoMarca, fecha: Dia) {
    this.clases.sumar(estado);
    if (estado === 'AUSENTE' && this.#enPlantel.has(fecha)) this.evasiones++;
  }
}

function asistenciaDe(tienda: Tienda, alumnos: Alumno[]): Map<Alumno, Asistencia> {
  const fechas = diasDeAnalisis(tienda);
  const deCadaUno = new Map(alumnos.map((alumno) => [alumno, new Asistencia()]));
  for (const dia of diasEnPuerta(tienda, alumnos, fechas)) deCadaUno.get(dia.alumno)?.sumarDia(dia);
  recorrerMarcas(tienda, alumnos, fechas, (alumno, estado, fecha) => deCadaUno.get(alumno)?.sumarClase(estado, fecha));
  return deCadaUno;
}

/** Counts the absences in a row up to now, and the days for which nobody has seen the student. */
function ausencia(dias: DiaEnPuerta[], hoy: Dia) {
  const seguidas = dias.length - 1 - dias.findLastIndex(({ estado }) => estado !== 'FALTA');
  const ultima = dias.findLast(vino)?.fecha;
  const sinAsistir = ultima ? Math.round((fechaDe(hoy).getTime() - fechaDe(ultima).getTime()) / UN_DIA) : 0;
  return { seguidas, sinAsistir: seguidas ? sinAsistir : 0 };
}

function calificacionesDe(tienda: Tienda, alumno: Alumno) {
  const boleta = boletaDe(tienda, alumno);
  const reprobadas = boleta.filter(({ calificacion }) => calificacion < 6).map(({ materia }) => materia);
  const calificaciones = boleta.map(({ calificacion }) => calificacion);
  return {
    calificaciones,
    promedio: promediar(calificaciones),
    reprobadas: new Set(reprobadas).size,
  };
}

function conductaDe(tienda: Tienda, alumno: Alumno) {
  const incidencias = incidenciasDe(tienda, alumno);
  return {
    incidencias: incidencias.length,
    graves: incidencias.filter(esGrave).length,
    puntos: sumar(incidencias, puntosDe),
    observaciones: [...tienda.marcas.values()].filter((lista) => lista.get(alumno.Id_Alumnado)?.observaciones).length,
  };
}

type Hechos = ReturnType<typeof hechosDe>;

/** Gathers what the school knows of a student that bears on his staying. */
const hechosDe = (tienda: Tienda, alumno: Alumno, { dias, plantel, clases, evasiones }: Asistencia) => ({
  alumno,
  plantel,
  clases,
  evasiones,
  ausencia: ausencia(dias, tienda.reloj.hoy()),
  ...calificacionesDe(tienda, alumno),
  conducta: conductaDe(tienda, alumno),
});

/** School days of a month: with fewer, an absence weighs as it would in a whole one. */
const DIAS_DE_UN_MES = 20;

/** Weighs a share of absences by the days that it is about. Who is ill on a year's first day has missed all of it. */
export const pesoDeDias = (dias: number): number => Math.min(1, dias / DIAS_DE_UN_MES);

const parteDeFaltas = ({ faltas, total }: Cuenta, dias: number) =>
  total ? deCeroAUno((faltas / total / LO_PEOR.faltas) * pesoDeDias(dias)) : 0;

/** Weighs from 0 to 1 how much each factor speaks for dropping out. */
function factoresDe(hechos: Hechos, deuda: number, ajustes: AjustesDeRiesgo): Record<Factor, number> {
  const { plantel, clases, promedio, reprobadas, conducta } = hechos;
  return {
    plantel: parteDeFaltas(plantel, plantel.total),
    clases: parteDeFaltas(clases, plantel.total),
    calificaciones: deCeroAUno((BUEN_PROMEDIO - (promedio ?? BUEN_PROMEDIO)) / (BUEN_PROMEDIO - LO_PEOR.promedio)),
    reprobadas: deCeroAUno(reprobadas / LO_PEOR.reprobadas),
    deuda: deuda ? deCeroAUno(deuda / ajustes.deuda) : 0,
    conducta: deCeroAUno(conducta.puntos / LO_PEOR.puntos),
  };
}

/** Gives the score. A log entry counts for no less than the points that its author was told. */
function puntaje({ conducta, ...factores }: Record<Factor, number>, { pesos }: AjustesDeRiesgo, puntos: number) {
  const otros = sumar(Object.entries(factores), ([factor, valor]) => valor * pesos[factor as Factor]);
  return Math.min(100, Math.round(otros + Math.max(conducta * pesos.conducta, puntos))) / 100;
}

export const nivelDe = (score: number) => NIVELES.findLast(([desde]) => score >= desde)?.[1] ?? 'SIN_RIESGO';

/** Gives the lowest score: one grave entry is a low risk whatever else goes well, two are a medium one. */
const pisoDe = (graves: number): number => NIVELES[Math.min(graves, 2)]?.[0] ?? 0;

export type Riesgo = ReturnType<typeof calcular>[number];

/** Lists the days whose attendance counts, up to today. */
export const diasDeAnalisis = (tienda: Tienda): Dia[] =>
  tienda.reloj.ultimosDias(ajustesDe(tienda).vigentes.diasAnalisis);

function calcular(tienda: Tienda, alumnos: Alumno[]) {
  const { vigentes } = ajustesDe(tienda);
  const vencidos = new Map(
    agrupar(
      saldos(tienda).filter(({ vencido }) => vencido),
      ({ Id_Alumnado }) => String(Id_Alumnado),
    ),
  );
  return [...asistenciaDe(tienda, alumnos)].map(([alumno, asistencia]) => {
    const hechos = hechosDe(tienda, alumno, asistencia);
    const deuda = sumar(vencidos.get(String(alumno.Id_Alumnado)) ?? [], ({ pendiente }) => pendiente);
    const factores = factoresDe(hechos, deuda, vigentes);
    const { puntos, graves } = hechos.conducta;
    const score = puntaje(factores, vigentes, puntos);
    const nivel = nivelDe(Math.max(score, pisoDe(graves)));
    const alertas = {
      faltasSeguidas: hechos.ausencia.seguidas >= vigentes.faltasSeguidas,
      ausencia: hechos.ausencia.sinAsistir >= vigentes.diasSinAsistir,
      academica: hechos.reprobadas > 0 || (hechos.promedio ?? 10) < 6,
      deuda: deuda > 0 && deuda >= vigentes.deuda,
    };
    const conIntervencion = tieneIntervencionActiva(tienda, alumno);
    const pideApoyo = esperaApoyo(tienda, alumno);
    const tocaSeguir = tocaSeguimiento(tienda, alumno);
    const peligra = nivel === 'ALTO' || nivel === 'CRITICO' || alertas.ausencia;
    return {
      ...hechos,
      deuda,
      factores,
      score,
      nivel,
      alertas,
      conIntervencion,
      pideApoyo,
      tocaSeguir,
      /** A call for help needs an answer whatever the score, and whatever else is done for him. */
      sinAtencion: pideApoyo || tocaSeguir || (peligra && !conIntervencion),
    };
  });
}

const calculados = mientrasNadaCambie<Riesgo>();

/** The part of the school below which the risk is worked out faster than looking for changes takes. */
const PARTE = 0.05;

/** Tells how likely it is that these students drop out, from 0 to 1, and why. */
export function evaluarRiesgos(tienda: Tienda, alumnos: Alumno[]): Riesgo[] {
  if (alumnos.length < PARTE * tienda.alumnos.size) return calcular(tienda, alumnos);
  const sabidos = calculados(tienda);
  const nuevos = alumnos.filter(({ Id_Alumnado }) => !sabidos.has(Id_Alumnado));
  for (const riesgo of calcular(tienda, nuevos)) sabidos.set(riesgo.alumno.Id_Alumnado, riesgo);
  return alumnos.flatMap(({ Id_Alumnado }) => sabidos.get(Id_Alumnado) ?? []);
}

export const riesgoDe = (tienda: Tienda, alumno: Alumno): Riesgo => evaluarRiesgos(tienda, [alumno])[0] as Riesgo;
