import type { Dashboard } from '../../engine/planning-records';

/** Gives a text that changes with the person's figures and moods: what follows from them is asked for anew. */
export const stateOf = ({ kpis, estadosAnimoRecientes: [mood] }: Dashboard): string =>
  `${JSON.stringify(kpis)} ${mood?.fechaRegistro}`;
