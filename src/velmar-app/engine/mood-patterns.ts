// Finds the time of day at which somebody has most energy, by their check-ins.
import { redondear } from '../../runtime/formato/redondear';
import { minutesToClock, nowClockText } from './clock';
import { mostFrequent, sumOf } from './figures';
import { type MoodEntry, type MoodKey, TIME_BANDS, type TimeBand, timeBandOfHour } from './planning-records';
import { bandOf } from './time-bands';

export interface TimeBandInfo {
  /** HH:MM */
  horaExacta: string;
  horaNumero: number;
  minutoNumero: number;
  franjaHoraria: TimeBand;
  etiquetaFranja: string;
  recomendacionCronobiologica: string;
}

interface BandSummary {
  franja: TimeBand;
  totalRegistros: number;
  energiaPromedio: number;
  estadoDominante: MoodKey | null;
}

export interface MoodPatterns {
  totalCheckinsAnalizados: number;
  horaActual: string;
  concienciaHorariaActual: TimeBandInfo;
  resumenPorFranja: BandSummary[];
  mejorFranjaHoraria: BandSummary | null;
  franjaMenorEnergia: BandSummary | null;
  distribucion24Horas: unknown[];
  patronDetectadoResumen: string;
  consejoProductividadPersonalizado: string;
}

const timeBands: Record<TimeBand, { label: string; advice: string }> = {
  MADRUGADA: {
    label: 'Madrugada Silenciosa (00:00 - 05:59)',
    advice:
      'Horario de madrugada detectado (24/7). Prioriza bloques cortos sin fricción o descarga tus ideas en el Buzón de Pendientes.',
  },
  MANANA: {
    label: 'Mañana de Impulso Cognitivo (06:00 - 11:59)',
    advice: 'Tu corteza prefrontal está fresca: aprovecha para atacar el pendiente o misión de mayor impacto.',
  },
  MEDIODIA: {
    label: 'Mediodía / Transición Solar (12:00 - 15:59)',
    advice:
      'Tras el mediodía suele presentarse una ligera caída energética. Alterna bloques de 25-35 min con pausas activas.',
  },
  TARDE: {
    label: 'Tarde de Segundo Aire (16:00 - 19:59)',
    advice:
      'Excelente ventana para creatividad, cierre de pendientes acumulados en el Buzón y avance de misiones Flex.',
  },
  NOCHE: {
    label: 'Noche de Cierre y Calma (20:00 - 23:59)',
    advice:
      'Fase nocturna (24/7). Evita sobrecarga pesada; cierra pendientes ligeros de 15-20 min o vacía tu mente en el Buzón.',
  },
};

/** Describes the part of the day around a time like "07:05"; anything else means now. */
export function timeBandOf(time?: string | null, now = new Date()): TimeBandInfo {
  const text = /^\d\d:\d\d$/.test(time?.trim() ?? '') ? (time as string).trim() : nowClockText(now);
  const [hour, minute] = text.split(':').map(Number) as [number, number];
  const horaNumero = Math.min(23, hour);
  const minutoNumero = Math.min(59, minute);
  const franjaHoraria = timeBandOfHour(horaNumero);
  return {
    horaExacta: minutesToClock(horaNumero * 60 + minutoNumero),
    horaNumero,
    minutoNumero,
    franjaHoraria,
    etiquetaFranja: timeBands[franjaHoraria].label,
    recomendacionCronobiologica: timeBands[franjaHoraria].advice,
  };
}

const levelOf = ({ nivelEnergia }: Partial<MoodEntry>) => nivelEnergia || 3;

/** Averages the energy of check-ins, which may lack any field. */
export const averageEnergy = (entries: readonly Partial<MoodEntry>[]): number =>
  entries.length ? redondear(sumOf(entries, levelOf) / entries.length) : 0;

export const dominantMood = (entries: readonly Partial<MoodEntry>[]): MoodKey | null =>
  mostFrequent(entries.map(({ claveAnimo }) => claveAnimo || 'CALMA'));

const bandOfEntry = ({ franjaHoraria, horaSeleccion }: Partial<MoodEntry>) =>
  franjaHoraria || timeBandOf(horaSeleccion || '09:00').franjaHoraria;

const hasMore = (one: BandSummary, other: BandSummary) => one.energiaPromedio > other.energiaPromedio;

const bandsOf = (entries: readonly Partial<MoodEntry>[]): BandSummary[] =>
  TIME_BANDS.map((franja) => {
    const own = entries.filter((entry) => bandOfEntry(entry) === franja);
    return {
      franja,
      totalRegistros: own.length,
      energiaPromedio: averageEnergy(own),
      estadoDominante: dominantMood(own),
    };
  });

/** Check-ins that make a pattern: one or two are chance. */
const ENOUGH = 3;

/** Finds the best and the lowest hours among those with enough check-ins; null where there aren't two to compare. */
function extremesOf(bands: readonly BandSummary[]): { best: BandSummary; lowest: BandSummary } | null {
  const known = bands.filter(({ totalRegistros }) => totalRegistros >= ENOUGH);
  if (known.length < 2) return null;
  return {
    best: known.reduce((kept, band) => (hasMore(band, kept) ? band : kept)),
    lowest: known.reduce((kept, band) => (hasMore(kept, band) ? band : kept)),
  };
}

function patternsOf(resumenPorFranja: BandSummary[], time?: string, now = new Date()): MoodPatterns {
  const extremes = extremesOf(resumenPorFranja);
  const best = extremes?.best ?? null;
  const current = timeBandOf(time, now);
  return {
    totalCheckinsAnalizados: sumOf(resumenPorFranja, ({ totalRegistros }) => totalRegistros),
    horaActual: current.horaExacta,
    concienciaHorariaActual: current,
    resumenPorFranja,
    mejorFranjaHoraria: best,
    franjaMenorEnergia: extremes?.lowest ?? null,
    distribucion24Horas: [],
    patronDetectadoResumen: best
      ? `Patrón 24/7 detectado: Tu mayor claridad ocurre en la franja ${bandOf(best.franja).name} (energía promedio ${best.energiaPromedio}/5, ánimo frecuente: ${best.estadoDominante}).`
      : 'Velmar registra tu hora exacta 24/7 cada vez que seleccionas tu ánimo para descubrir tus horas de máximo rendimiento.',
    consejoProductividadPersonalizado: best
      ? `Reserva tus Tareas FIJAS y pendientes complejos del Buzón para ${bandOf(best.franja).inText}, y usa bloques cortos de 15 min cuando tu energía baje.`
      : current.recomendacionCronobiologica,
  };
}

export const moodPatterns = (entries: readonly Partial<MoodEntry>[], time?: string, now?: Date): MoodPatterns =>
  patternsOf(bandsOf(entries), time, now);

const joined = (one: BandSummary, other: BandSummary): BandSummary => {
  const totalRegistros = one.totalRegistros + other.totalRegistros;
  const energy = one.totalRegistros * one.energiaPromedio + other.totalRegistros * other.energiaPromedio;
  const more = other.totalRegistros > one.totalRegistros ? other : one;
  return {
    franja: one.franja,
    totalRegistros,
    energiaPromedio: totalRegistros ? redondear(energy / totalRegistros) : 0,
    estadoDominante: more.estadoDominante,
  };
};

/** Adds to the server's patterns the check-ins that it doesn't know. */
export function patternsWith(patterns: MoodPatterns, more: readonly Partial<MoodEntry>[], now?: Date): MoodPatterns {
  if (!patterns?.resumenPorFranja) return patterns;
  const known = new Map(patterns.resumenPorFranja.map((band) => [band.franja, band]));
  const bands = bandsOf(more).map((band) => {
    const before = known.get(band.franja);
    return before ? joined(before, band) : band;
  });
  return { ...patterns, ...patternsOf(bands, patterns.horaActual, now) };
}
