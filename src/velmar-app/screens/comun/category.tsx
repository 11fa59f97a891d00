/*
 * Shows a category as a coloured dot with its Spanish label, both looked up in one table.
 */
import type { TaskCategory } from '../../engine/planning-records';

/**
 * The `Record` type makes the compiler ask for an entry here whenever `TaskCategory` gains a
 * member.
 */
const categoryStyles: Record<TaskCategory, { label: string; colour: string }> = {
  ESTUDIO: { label: 'Estudio', colour: 'text-chart-1' },
  TRABAJO: { label: 'Trabajo', colour: 'text-pause' },
  EMPRENDIMIENTO: { label: 'Empresa / proyecto', colour: 'text-chart-2' },
  BIENESTAR: { label: 'Bienestar', colour: 'text-chart-3' },
  CREATIVO: { label: 'Creativo', colour: 'text-chart-5' },
  PERSONAL: { label: 'Personal', colour: 'text-velmar' },
  HOGAR: { label: 'Hogar', colour: 'text-chart-4' },
};

/** Names the part of life that something belongs to. */
export function Category({ of }: { of: TaskCategory }) {
  // A record may carry a category that the type doesn't know; it is shown as 'Personal' instead of
  // failing on the destructuring.
  const { label, colour } = categoryStyles[of] ?? categoryStyles.PERSONAL;
  return (
    <span class="inline-flex items-center gap-1.5">
      <span class={`tesmor-dot ${colour}`} />
      {label}
    </span>
  );
}
