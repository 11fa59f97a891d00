import type { Aula } from '../comun/datos/monitoreo';

type Nombrada = Pick<Aula, 'grado' | 'grupo' | 'turno'>;

/** Names a classroom: `Tercer Semestre "A" — Matutino`. */
export const aulaCompleta = ({ grado, grupo, turno }: Nombrada): string =>
  `${grado ? `${grado} "${grupo}"` : grupo} — ${turno || 'General'}`;

/** Names a classroom in tables: `Tercer Semestre "A" (Matutino)`. */
export const aulaEnTabla = ({ grado, grupo, turno }: Nombrada): string =>
  `${grado ? `${grado} "${grupo || 'N/A'}"` : grupo} (${turno})`;

/** Names a classroom in lists to choose from: `Tercer Semestre - A (Matutino)`. */
export const aulaEnLista = ({ grado, grupo, turno }: Nombrada): string => `${grado} - ${grupo} (${turno})`.trim();
