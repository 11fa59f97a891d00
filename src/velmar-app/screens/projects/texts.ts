import { type ProjectStage, type ProjectType, projectStages } from '../../engine/projects';

export const projectTypeLabels: Record<ProjectType, string> = {
  EMPRESA: 'Empresa en operación',
  EMPRENDIMIENTO: 'Emprendimiento en desarrollo',
  PROYECTO: 'Proyecto estratégico',
};

export const projectStageLabel = (stage: ProjectStage): string =>
  projectStages.find(({ clave }) => clave === stage)?.titulo ?? stage;

/** Reads a number field; an empty one means `otherwise`. */
export const numberOf = (text: string, otherwise: number): number => Number(text) || otherwise;
