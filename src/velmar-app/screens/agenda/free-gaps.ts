// Finds the parts of an hour in which nothing is planned.
import type { HourSlot } from '../../engine/agenda-time';
import { minutesToClock } from '../../engine/clock';

interface FreeGap {
  inicioHHMM: string;
  finHHMM: string;
  minutosLibres: number;
}

const SHORTEST = 10;

/** Lists the free parts of an hour. One without any task has none: it is offered whole. */
export function freeGapsOf({ horaEntera, bloques }: Pick<HourSlot, 'horaEntera' | 'bloques'>): FreeGap[] {
  if (!bloques.length) return [];
  const from = horaEntera * 60;
  const to = from + 60;
  const taken = bloques
    .map(({ rango }) => [rango.inicioMinutosDia ?? from, rango.finMinutosDia ?? to] as const)
    .sort(([one], [other]) => one - other);

  const gaps: FreeGap[] = [];
  let free = from;
  for (const [start, end] of [...taken, [to, to] as const]) {
    const minutosLibres = Math.min(start, to) - free;
    if (minutosLibres >= SHORTEST)
      gaps.push({ inicioHHMM: minutesToClock(free), finHHMM: minutesToClock(free + minutosLibres), minutosLibres });
    free = Math.max(free, end);
  }
  return gaps;
}

/** Gives the time of a task that is dropped on an hour. */
export const dropTimeOf = (slot: HourSlot): string => freeGapsOf(slot)[0]?.inicioHHMM ?? slot.horaSlot;
