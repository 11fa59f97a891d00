import type { Aula } from '../comun/datos/monitoreo';

type Nombrada = Pick<Aula, 'grado' | 'grupo' | 'turno'>;

/** `Tercer Semestre "A" — Matutino` */
export const aulaCompleta = ({ grado, grupo, turno }: Nombrada): string =>
  `${grado ? `${grado} "${grupo}"` : grupo} — ${turno || 'General'}`;

/** `Tercer Semestre "A" (Matutino)`, in tables. */
export const aulaEnTabla = ({ grado, grupo, turno }: Nombrada): string =>
  `${grado ? `${grado} "${grupo || 'N/A'}"` : grupo} (${turno})`;

/** `Tercer Semestre - A (Matutino)`, where one of several is chosen. */
export const aulaEnLista = ({ grado, grupo, turno }: Nombrada): string => `${grado} - ${grupo} (${turno})`.trim();
