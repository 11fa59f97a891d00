import type { Dashboard } from '../../engine/planning-records';

/** Another text once the person has done something that figures count, or has said how they feel. */
export const stateOf = ({ kpis, estadosAnimoRecientes: [mood] }: Dashboard): string =>
  `${JSON.stringify(kpis)} ${mood?.fechaRegistro}`;
