import type { ProgressStage, ProjectMilestone, ProjectRecord, ProjectStage } from '../../engine/projects';
import { Icon } from '../comun/icon';
import { whilePressed } from '../comun/pressed';
import { projectStageLabel } from './texts';

interface PathActions {
  isBusy: boolean;
  onStage(stage: ProjectStage): void;
  onMilestone(milestone: ProjectMilestone): Promise<void>;
}

const BADGES: Partial<Record<ProgressStage['estado'], [label: string, tone: string]>> = {
  COMPLETADA: ['Completada', 'is-ok'],
  ACTUAL: ['Etapa actual', 'is-info'],
};

const Milestone = ({ milestone, isBusy, onMilestone }: PathActions & { milestone: ProjectMilestone }) => (
  <button
    type="button"
    class="flex min-h-11 w-full items-center gap-2 rounded-control text-start text-sm hover:bg-sunken"
    aria-pressed={milestone.completado}
    disabled={isBusy}
    onClick={whilePressed(() => onMilestone(milestone))}
  >
    <span
      class={`grid size-5 flex-none place-items-center rounded-full border-2 ${milestone.completado ? 'border-ok bg-ok text-on-ok' : 'border-edge'}`}
    >
      {milestone.completado && <Icon name="check" />}
    </span>
    <span class={milestone.completado ? 'text-ink-2 line-through' : ''}>{milestone.titulo}</span>
  </button>
);

const Stage = ({ stage, ...actions }: PathActions & { stage: ProgressStage }) => {
  const [label, tone] = BADGES[stage.estado] ?? [];
  const isCurrent = stage.estado === 'ACTUAL';
  return (
    <li class={`py-3 pr-4 ${isCurrent ? 'bg-action-soft' : ''}`} aria-current={isCurrent ? 'step' : undefined}>
      <span class="key num leading-11" title={`Fase ${stage.orden}`}>
        {stage.orden}
      </span>
      <div class="flex min-h-11 flex-wrap items-center gap-x-3">
        <h3 class="min-w-0 flex-1 basis-40">{stage.titulo}</h3>
        {label && <span class={`tesmor-badge ${tone}`}>{label}</span>}
        {!isCurrent && (
          <button
            type="button"
            class="tesmor-btn is-quiet -mr-4"
            aria-label={`Situar aquí: ${stage.titulo}`}
            disabled={actions.isBusy}
            onClick={whilePressed(() => actions.onStage(stage.clave))}
          >
            Situar aquí
          </button>
        )}
      </div>
      <p class="text-sm text-ink-2">{stage.descripcion}</p>
      {stage.hitos.map((milestone) => (
        <Milestone key={milestone.idHito} milestone={milestone} {...actions} />
      ))}
    </li>
  );
};

export const ProgressPath = ({ project, ...actions }: PathActions & { project: ProjectRecord }) => (
  <section class="tesmor-card is-list overflow-hidden">
    <header class="space-y-1 p-4">
      <h2 class="text-lg wrap-anywhere">Ruta de progreso de {project.nombre}</h2>
      <p class="text-sm text-ink-2">
        Haz clic en cualquier etapa para actualizar la fase actual o marca los hitos alcanzados para registrarlos en tu
        bitácora.
      </p>
      <span class="tesmor-badge is-info">Etapa actual: {projectStageLabel(project.etapa)}</span>
    </header>
    <ol class="tesmor-register border-t border-line">
      {project.rutaProgreso.map((stage) => (
        <Stage key={stage.clave} stage={stage} {...actions} />
      ))}
    </ol>
  </section>
);
