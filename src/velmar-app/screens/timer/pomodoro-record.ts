// Keeps the lengths of somebody's Pomodoro periods, and how many they have finished today.
import { useState } from 'preact/hooks';
import { nowClockText, todayIsoDate } from '../../engine/clock';

const KEY = 'tesmor_velmar_pomodoro_v1';
const LISTED_BLOCKS = 12;

export interface PomodoroSettings {
  minutosTrabajo: number;
  minutosDescansoCorto: number;
  minutosDescansoLargo: number;
  /** Blocks of a cycle; the long break follows the last one. */
  bloquesPorCiclo: number;
  /** Whether the next period starts by itself. */
  autoTransicion: boolean;
}

interface PomodoroHistoryEntry {
  id: string;
  fase: 'TRABAJO';
  minutos: number;
  objetivo: string;
  /** HH:MM */
  horaFin: string;
}

export interface PomodoroRecord extends PomodoroSettings {
  objetivoLibre: string;
  /** The day that the figures belong to. */
  fechaEstadisticas: string;
  pomodorosHoy: number;
  minutosEnfoqueHoy: number;
  /** Newest first. */
  historialHoy: readonly PomodoroHistoryEntry[];
}

/** Keeps a number within limits. Nothing, zero and what is no number give `otherwise`. */
export const within = (value: unknown, least: number, most: number, otherwise = least) =>
  Math.min(most, Math.max(least, Math.round(Number(value)) || otherwise));

const noFigures = (fechaEstadisticas: string) => ({
  fechaEstadisticas,
  pomodorosHoy: 0,
  minutosEnfoqueHoy: 0,
  historialHoy: [],
});

/** Begins the figures anew on another day. */
export const asOfDay = (record: PomodoroRecord, today: string): PomodoroRecord =>
  record.fechaEstadisticas === today ? record : { ...record, ...noFigures(today) };

export function readPomodoroRecord(text: string | null, today = todayIsoDate()): PomodoroRecord {
  let stored: Partial<PomodoroRecord> = {};
  try {
    stored = JSON.parse(text ?? 'null') ?? {};
  } catch {
    // a broken record counts as none
  }
  const record: PomodoroRecord = {
    minutosTrabajo: within(stored.minutosTrabajo, 1, 180, 25),
    minutosDescansoCorto: within(stored.minutosDescansoCorto, 1, 60, 5),
    minutosDescansoLargo: within(stored.minutosDescansoLargo, 5, 90, 15),
    bloquesPorCiclo: within(stored.bloquesPorCiclo, 2, 8, 4),
    autoTransicion: Boolean(stored.autoTransicion),
    objetivoLibre: typeof stored.objetivoLibre === 'string' ? stored.objetivoLibre : '',
    fechaEstadisticas: String(stored.fechaEstadisticas),
    pomodorosHoy: Number(stored.pomodorosHoy) || 0,
    minutosEnfoqueHoy: Number(stored.minutosEnfoqueHoy) || 0,
    historialHoy: Array.isArray(stored.historialHoy) ? stored.historialHoy.slice(0, LISTED_BLOCKS) : [],
  };
  return asOfDay(record, today);
}

export interface FinishedBlock {
  minutes: number;
  /** Minutes that were counted already, when the block ended for the first time. */
  counted: number;
}

export function countBlock(record: PomodoroRecord, block: FinishedBlock, objetivo: string, now: Date): PomodoroRecord {
  const today = asOfDay(record, todayIsoDate(now));
  const { minutes: minutos, counted } = block;
  const minutosEnfoqueHoy = today.minutosEnfoqueHoy + Math.max(0, minutos - counted);
  const [newest, ...others] = today.historialHoy;
  const entry = { minutos, objetivo, horaFin: nowClockText(now) };
  // Two tabs have seen the same block end: none is shorter than a minute.
  if (!counted && newest?.horaFin === entry.horaFin && newest.minutos === minutos) return today;
  if (counted) return { ...today, minutosEnfoqueHoy, historialHoy: newest ? [{ ...newest, ...entry }, ...others] : [] };
  const added: PomodoroHistoryEntry = { id: `pomo-${now.getTime()}`, fase: 'TRABAJO', ...entry };
  return {
    ...today,
    pomodorosHoy: today.pomodorosHoy + 1,
    minutosEnfoqueHoy,
    historialHoy: [added, ...today.historialHoy].slice(0, LISTED_BLOCKS),
  };
}

function readStored(): string | null {
  try {
    return localStorage.getItem(KEY);
  } catch {
    return null;
  }
}

export const storedPomodoroRecord = () => readPomodoroRecord(readStored());

/** Reads and changes the record. Each change begins with what is stored: another tab may have counted meanwhile. */
export function usePomodoroRecord() {
  const [record, setRecord] = useState(storedPomodoroRecord);
  const changeRecord = (change: (record: PomodoroRecord) => PomodoroRecord) => {
    const stored = readStored();
    const changed = change(stored ? readPomodoroRecord(stored) : record);
    setRecord(changed);
    try {
      localStorage.setItem(KEY, JSON.stringify(changed));
    } catch {
      // the change holds until the page is closed
    }
  };
  return { record, changeRecord };
}
