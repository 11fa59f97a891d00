import type { ProjectListResult, ProjectRecord } from '../../engine/projects';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { projectTypeLabels } from './texts';

export const Summary = ({ resumenGlobal: all }: Pick<ProjectListResult, 'resumenGlobal'>) => (
  <p class="num flex flex-wrap gap-x-4 text-sm">
    <span>
      Tiempo total invertido <strong>{all.horasTotalesEmprendimiento} h</strong> ({all.minutosTotalesEmprendimiento}{' '}
      min)
    </span>
    <span>
      Tareas reconocidas{' '}
      <strong>
        {all.tareasCompletadasReconocidas}/{all.tareasTotalesReconocidas}
      </strong>
    </span>
  </p>
);

interface PickerProps {
  projects: readonly ProjectRecord[];
  chosen: ProjectRecord;
  onChoose(project: ProjectRecord): void;
}

export const ProjectPicker = ({ projects, chosen, onChoose }: PickerProps) => (
  <div class="tesmor-chips">
    {projects.map((project) => (
      <button
        key={project.idProyecto}
        type="button"
        class="tesmor-chip"
        aria-pressed={project === chosen}
        onClick={() => onChoose(project)}
      >
        <Icon name={project.tipo === 'EMPRESA' ? 'domain' : 'lightbulb'} />
        <span class="min-w-0 wrap-anywhere">{project.nombre}</span>
        <span class="num whitespace-nowrap">{project.metricas.horasTotalesDedicadas} h</span>
      </button>
    ))}
  </div>
);

export const Purpose = ({ project, onDelete }: { project: ProjectRecord; onDelete(): void }) => (
  <section class="tesmor-card flex items-start gap-3 p-4">
    <div class="min-w-0 flex-1 space-y-1">
      <p class="text-sm text-ink-2">{projectTypeLabels[project.tipo] ?? project.tipo}</p>
      <p class="font-semibold wrap-anywhere">
        {project.objetivoPrincipal || 'Impulsar crecimiento sostenido del proyecto'}
      </p>
      <p class="flex flex-wrap gap-1">
        {project.palabrasClave.slice(0, 4).map((word) => (
          <span key={word} class="tesmor-badge wrap-anywhere">
            {word}
          </span>
        ))}
      </p>
    </div>
    <IconButton icon="delete" label="Eliminar proyecto" of={project.nombre} onClick={onDelete} />
  </section>
);

export const ProjectFigures = ({ project: { metricas: figures, metaHorasSemanal } }: { project: ProjectRecord }) => (
  <section class="tesmor-figures num" aria-label="El proyecto en cifras">
    <div>
      <span class="caption">Tiempo total en bitácora</span>
      <span class="figure">{figures.horasTotalesDedicadas} h</span>
      <span class="detail">
        {figures.minutosTotalesDedicados} minutos acumulados en {figures.diasActivosProyecto} día(s)
      </span>
    </div>
    <div>
      <span class="caption">Dedicatoria semanal</span>
      <span class="figure">{figures.horasSemanaActual} h</span>
      <span class="text-xs text-ink-2">/ {metaHorasSemanal} h meta</span>
      <div class="tesmor-progress text-brand">
        <span style={{ width: `${figures.porcentajeMetaSemanal}%` }} />
      </div>
    </div>
    <div>
      <span class="caption">Tareas reconocidas</span>
      <span class="figure">
        {figures.tareasCompletadas} / {figures.tareasTotalesVinculadas}
      </span>
      <span class="detail">{figures.tareasPendientes} pendiente(s) por ejecutar</span>
    </div>
  </section>
);
