import { type ProjectStage, type ProjectType, projectStages } from '../../engine/projects';

export const projectTypeLabels: Record<ProjectType, string> = {
  EMPRESA: 'Empresa en operación',
  EMPRENDIMIENTO: 'Emprendimiento en desarrollo',
  PROYECTO: 'Proyecto estratégico',
};

export const projectStageLabel = (stage: ProjectStage): string =>
  projectStages.find(({ clave }) => clave === stage)?.titulo ?? stage;

/** What a number field says, or what it stands for when it says nothing. */
export const numberOf = (text: string, otherwise: number): number => Number(text) || otherwise;
