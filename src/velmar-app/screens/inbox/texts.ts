import type { Complexity, TaskCategory } from '../../engine/planning-records';

const categoryLabels: Record<TaskCategory, string> = {
  PERSONAL: 'Personal',
  ESTUDIO: 'Estudio',
  TRABAJO: 'Trabajo',
  EMPRENDIMIENTO: 'Emprendimiento',
  BIENESTAR: 'Bienestar',
  CREATIVO: 'Creativo',
  HOGAR: 'Hogar',
};

export const categoryLabel = (code: TaskCategory | undefined): string =>
  code ? (categoryLabels[code] ?? code) : categoryLabels.PERSONAL;

const complexityStyles: Record<Complexity, { label: string; tone: string }> = {
  BAJA: { label: 'Complejidad baja · Victoria rápida', tone: 'is-ok' },
  MEDIA: { label: 'Complejidad media · Bloque equilibrado', tone: 'is-info' },
  ALTA: { label: 'Complejidad alta · Inmersión profunda', tone: 'is-warn' },
};

export const complexityStyle = (level: Complexity) => complexityStyles[level] ?? complexityStyles.MEDIA;
