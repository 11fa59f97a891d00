import type { TimeBand } from './planning-records';

const timeBandTable: Record<TimeBand, { name: string; hours: string }> = {
  MADRUGADA: { name: 'Madrugada', hours: '00:00 – 05:59' },
  MANANA: { name: 'Mañana', hours: '06:00 – 11:59' },
  MEDIODIA: { name: 'Mediodía', hours: '12:00 – 15:59' },
  TARDE: { name: 'Tarde', hours: '16:00 – 19:59' },
  NOCHE: { name: 'Noche', hours: '20:00 – 23:59' },
};

export const bandOf = (band: TimeBand) => timeBandTable[band] ?? { name: band, hours: '' };
