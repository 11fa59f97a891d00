import type { TimeBand } from './planning-records';

const timeBandTable: Record<TimeBand, { name: string; inText: string; hours: string }> = {
  MADRUGADA: { name: 'Madrugada', inText: 'la madrugada', hours: '00:00 – 05:59' },
  MANANA: { name: 'Mañana', inText: 'la mañana', hours: '06:00 – 11:59' },
  MEDIODIA: { name: 'Mediodía', inText: 'el mediodía', hours: '12:00 – 15:59' },
  TARDE: { name: 'Tarde', inText: 'la tarde', hours: '16:00 – 19:59' },
  NOCHE: { name: 'Noche', inText: 'la noche', hours: '20:00 – 23:59' },
};

export const bandOf = (band: TimeBand) => timeBandTable[band] ?? { name: band, inText: band, hours: '' };
