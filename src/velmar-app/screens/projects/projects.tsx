import { useState } from 'preact/hooks';
import {
  actualizarProyectoEmpresa,
  crearProyectoEmpresa,
  eliminarProyectoEmpresa,
  listarProyectosEmpresa,
  listProjectsLocal,
  registrarBitacoraProyecto,
} from '../../data/api/projects';
import { resolveProjectId } from '../../data/sync-state';
import { laterStage, type NewProject, type ProjectMilestone, type ProjectRecord } from '../../engine/projects';
import type { Root } from '../../root/contract';
import { attemptIn } from '../comun/attempt';
import { useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';
import { Question } from '../comun/layer';
import { Retry } from '../comun/retry';
import { problemOf, useAnswer } from '../comun/use-answer';
import { Logbook } from './logbook';
import { Missions } from './missions';
import { NewProjectForm } from './new-project';
import { ProjectFigures, ProjectPicker, Purpose, Summary } from './overview';
import { ProgressPath } from './path';
import { projectStageLabel } from './texts';

const VIEW_STATE = { chosen: 0, isDefining: false };

export function ProjectsScreen({ root }: { root: Root }) {
  const answer = useAnswer(listarProyectosEmpresa, 'No se pudo cargar la sección de proyectos y empresa.', {
    key: `${root.dashboard?.kpis.minutosEnfoqueTotal}`, // a clock may end a session meanwhile
    here: listProjectsLocal,
  });
  const { data, isLoading, reload } = answer;
  const { latest, change } = useDraft('proyectos', VIEW_STATE);
  const [isMoving, setMoving] = useState(false);
  /** The project that the open question is about, also when the list comes anew meanwhile. */
  const [toDelete, setToDelete] = useState<ProjectRecord | null>(null);
  const { chosen, isDefining } = latest();
  const set = (part: Partial<typeof VIEW_STATE>) => change((before) => ({ ...before, ...part }));
  const projects = data?.proyectos ?? [];
  const project = projects.find(({ idProyecto }) => idProyecto === resolveProjectId(chosen)) ?? projects[0];
  const isKnown = data !== null && !data.missing;

  const attempt = attemptIn(root, reload);
  const succeeds = async (subject: string, act: () => Promise<unknown>, otherwise: string) =>
    (await attempt(subject, () => act().then(() => true), otherwise)) ?? false;

  /** Saves a project; its form doesn't wait for the new list. */
  const saveProject = (input: NewProject) =>
    attemptIn(root, () => void reload())(
      'new project',
      () => crearProyectoEmpresa(input),
      'No se pudo registrar el proyecto.',
    );

  const move = async (act: () => Promise<unknown>, otherwise: string) => {
    setMoving(true);
    await attempt('path', act, otherwise);
    setMoving(false);
  };

  /** Marks one milestone in the newest list: it is sent whole, and another device may have marked others. */
  const toggleMilestone = async (shown: ProjectRecord, milestone: ProjectMilestone) => {
    const { idProyecto } = shown;
    const completado = !milestone.completado;
    const { proyectos } = await listarProyectosEmpresa();
    const { hitos, etapa } = proyectos.find((one) => one.idProyecto === idProyecto) ?? shown;
    await actualizarProyectoEmpresa(idProyecto, {
      hitos: hitos.map((one) => (one.idHito === milestone.idHito ? { ...one, completado } : one)),
    });
    if (completado)
      await registrarBitacoraProyecto(idProyecto, {
        titulo: `Hito completado: ${milestone.titulo}`,
        detalle: `Avance validado en la etapa ${projectStageLabel(milestone.etapa).toLowerCase()}.`,
        minutosDedicados: 0,
        tipoEntrada: 'HITO_ALCANZADO',
        etapa: laterStage(etapa, milestone.etapa),
      });
  };

  return (
    <div class="space-y-4">
      <header class="flex flex-wrap items-center justify-between gap-3">
        <div class="min-w-0 flex-1 basis-60 space-y-1">
          <p class="text-sm text-ink-2 narrow:hidden">Impulso de negocios y proyectos</p>
          <h1 class="text-xl sm:text-2xl">Proyectos de emprendimiento y empresa</h1>
          {isKnown && projects.length > 0 && <Summary {...data} />}
        </div>
        <button
          type="button"
          class="tesmor-btn px-3"
          aria-expanded={isDefining}
          onClick={() => set({ isDefining: !isDefining })}
        >
          <Icon name={isDefining ? 'close' : 'add'} />
          <span class="narrow:sr-only">{isDefining ? 'Cerrar formulario' : 'Definir empresa o emprendimiento'}</span>
        </button>
      </header>
      {isDefining && (
        <NewProjectForm
          save={saveProject}
          onSaved={({ idProyecto }) => set({ chosen: idProyecto, isDefining: false })}
          onClose={() => set({ isDefining: false })}
        />
      )}
      <Retry reason={problemOf(answer)} onRetry={reload} />
      {isLoading && !isKnown && (
        <p class="tesmor-loading tesmor-card p-5" role="status">
          Cargando ruta de proyectos y empresa...
        </p>
      )}
      {project && (
        <>
          <ProjectPicker
            projects={projects}
            chosen={project}
            onChoose={({ idProyecto }) => set({ chosen: idProyecto })}
          />
          <ProjectFigures project={project} />
          <div class="grid grid-cols-1 items-start gap-4 lg:grid-cols-2">
            <div class="min-w-0 space-y-4">
              <Missions
                project={project}
                onCreate={async (task) => {
                  const created = await root.createTask(task);
                  await reload();
                  return created !== null;
                }}
                onToggle={async (task) => {
                  await root.toggleTask(task);
                  await reload();
                }}
                onFocus={root.startTaskInTimer}
              />
              <Logbook
                project={project}
                onAdd={(entry) =>
                  succeeds(
                    'logbook',
                    () => registrarBitacoraProyecto(project.idProyecto, entry),
                    'No se pudo guardar la entrada en la bitácora.',
                  )
                }
              />
            </div>
            <div class="min-w-0 space-y-4">
              <Purpose project={project} onDelete={() => setToDelete(project)} />
              <ProgressPath
                project={project}
                isBusy={isMoving}
                onStage={(etapa) =>
                  move(
                    () => actualizarProyectoEmpresa(project.idProyecto, { etapa }),
                    'No se pudo actualizar la etapa del proyecto.',
                  )
                }
                onMilestone={(milestone) =>
                  move(() => toggleMilestone(project, milestone), 'No se pudo actualizar el hito.')
                }
              />
            </div>
          </div>
        </>
      )}
      {isKnown && !project && (
        <div class="tesmor-card tesmor-empty">
          <Icon name="domain" />
          <strong>Aún no has definido tu empresa o proyecto de emprendimiento</strong>
          <p>
            Registra tu negocio o idea en desarrollo para que Velmar identifique automáticamente las tareas que impulsan
            tu propósito y lleve una bitácora exacta de las horas que le dedicas.
          </p>
          {!isDefining && (
            <button type="button" class="tesmor-btn is-primary" onClick={() => set({ isDefining: true })}>
              Configurar mi primer proyecto o empresa
            </button>
          )}
        </div>
      )}
      <p class="text-sm text-ink-2">
        Define tu empresa o emprendimiento en desarrollo. Velmar reconoce automáticamente las tareas afines a tu
        propósito y construye una ruta de progreso a manera de bitácora con el tiempo real que le dedicas.
      </p>
      {toDelete && (
        <Question
          title={`¿Eliminar «${toDelete.nombre}»?`}
          text={`Se borrarán su ruta y su bitácora con ${toDelete.metricas.horasTotalesDedicadas} h. Sus tareas se quedan en tu agenda.`}
          yes="Sí, eliminar el proyecto"
          isGrave
          onYes={async () => {
            await attempt(
              'deletion',
              () => eliminarProyectoEmpresa(toDelete.idProyecto),
              'No se pudo eliminar el proyecto.',
            );
            setToDelete((asked) => (asked === toDelete ? null : asked));
          }}
          onNo={() => setToDelete(null)}
        />
      )}
    </div>
  );
}
