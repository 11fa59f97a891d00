/*
 * Sorts the month's open tasks into four quadrants by priority and required energy, and starts a
 * task in the timer when it is clicked. `missingOf` is asked first: whatever it returns, if
 * truthy, is shown through `MissingTasks` in place of the grid. Otherwise each quadrant filters
 * `root.monthTasks` through `tasksIn`, and its badge and list come from that same result.
 */
import { taskTimeRange } from '../../engine/agenda-time';
import type { Root } from '../../root/contract';
import { MissingTasks, missingOf } from '../comun/missing-tasks';
import { type Quadrant, tasksIn } from './plan';
import { Section } from './section';

/**
 * The keys must cover what `quadrantOf` in `plan.ts` can return, since a task whose quadrant is
 * not listed here appears nowhere; the type checks their spelling but not that all are present.
 * The order is the order on screen. Priority `MEDIA` with energy `ALTA` lands in the third, while
 * `ALTA` with no energy given lands in the second.
 */
const QUADRANTS: [Quadrant, title: string, hint: string][] = [
  [
    'inmersionProfunda',
    '1. Inmersión profunda (alta prioridad y alta energía)',
    'Ideales cuando te sientes enfocado o alegre.',
  ],
  [
    'victoriasRapidas',
    '2. Victorias ágiles (alta prioridad y energía media/suave)',
    'Excelentes para avanzar en objetivos clave sin desgaste excesivo.',
  ],
  [
    'exploracionCreativa',
    '3. Laboratorio creativo (prioridad media/baja y alta energía)',
    'Proyectos personales, lluvias de ideas y aprendizaje por curiosidad.',
  ],
  [
    'refugioSuave',
    '4. Refugio suave (energía suave para días cansados o tristes)',
    'Tareas amables y ligeras que te mantienen en movimiento cuando necesitas cuidarte.',
  ],
];

export const Matrix = ({ root }: { root: Root }) => {
  const missing = missingOf(root);
  return (
    <Section
      title="Diagrama de matriz de energía cognitiva vs. impacto"
      lead="Haz clic en cualquier tarea de los cuadrantes para enviarla al reloj de enfoque"
    >
      {missing ? (
        <MissingTasks missing={missing} />
      ) : (
        <div class="grid items-start gap-4 sm:grid-cols-2">
          {QUADRANTS.map(([quadrant, title, hint]) => {
            // Done tasks are dropped by `tasksIn`, so the badge counts open ones only: of ten
            // tasks with three done, the four badges add up to seven.
            const tasks = tasksIn(quadrant, root.monthTasks);
            return (
              <section key={quadrant} class="min-w-0 space-y-3 rounded-control border border-line p-4">
                <header class="flex items-start justify-between gap-3">
                  <h3 class="text-base">{title}</h3>
                  <span class="tesmor-badge num">{tasks.length}</span>
                </header>
                <p class="text-sm text-ink-2">{hint}</p>
                {tasks.length ? (
                  <ul class="max-h-72 space-y-2 overflow-y-auto">
                    {tasks.map((task) => {
                      // One value serves the label and the timer, so a click starts the very
                      // minutes that the button shows. Rest and mood, which the mood dialog passes
                      // as further arguments, are left out here.
                      const { duracionMinutos } = taskTimeRange(task);
                      return (
                        <li key={task.idTarea}>
                          <button
                            type="button"
                            class="tesmor-btn h-auto w-full justify-between py-2 text-start"
                            onClick={() => root.startTaskInTimer(task, duracionMinutos)}
                          >
                            <span class="min-w-0 wrap-anywhere">{task.titulo}</span>
                            <span class="num font-normal text-ink-2">{duracionMinutos}m</span>
                          </button>
                        </li>
                      );
                    })}
                  </ul>
                ) : (
                  <p class="text-sm text-ink-2">Sin tareas en este cuadrante</p>
                )}
              </section>
            );
          })}
        </div>
      )}
    </Section>
  );
};
