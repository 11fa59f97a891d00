import type { Root } from '../../root/contract';
import { MissingTasks, missingOf } from '../comun/missing-tasks';
import { shareOf } from './plan';
import { Box, Section } from './section';

const Share = ({ root }: { root: Root }) => {
  const { fixed, flexible, fixedShare, flexibleShare } = shareOf(root.monthTasks, root.dashboard);
  return (
    <div class="num space-y-2 text-sm">
      <div class="flex flex-wrap justify-between gap-x-6 font-semibold">
        <p>
          Tareas fijas: {fixedShare}% ({fixed})
        </p>
        <p>
          Tareas flex: {flexibleShare}% ({flexible})
        </p>
      </div>
      <div class="flex h-3 overflow-hidden rounded-full bg-brand" aria-hidden="true">
        <span class="bg-deep" style={{ width: `${fixedShare}%` }} />
      </div>
    </div>
  );
};

export const DayRhythm = ({ root }: { root: Root }) => {
  const missing = missingOf(root);
  return (
    <Section title="Equilibrio Chronos/Velmar, bloques multi-hora con rango exacto y semana sin empalmes">
      {missing ? <MissingTasks missing={missing} /> : <Share root={root} />}
      <p>
        <strong>Diagnóstico metodológico:</strong> procura que entre 40% y 60% de tus tareas sean flexibles. Así tu plan
        aguanta los imprevistos sin perder sus horas firmes.
      </p>
      <div class="grid gap-4 lg:grid-cols-2">
        <Box title="Agenda diaria multi-hora">
          <p class="font-semibold">Rango horario exacto y ocupación continua de franjas</p>
          <p class="num mt-1">
            Un bloque de 09:00 a 11:30 muestra su rango exacto y ocupa las franjas de las 09:00, las 10:00 y las 11:00.
          </p>
        </Box>
        <Box title="Semana interactiva optimizada">
          <p class="font-semibold">Tarjetas apiladas sin empalmes + arrastrar y soltar</p>
          <p class="mt-1">
            La semana se adapta a tu pantalla, separa lo fijo de lo flexible y deja que arrastres tareas de un día a
            otro. Un toque abre el inspector, que las reprograma en un clic.
          </p>
        </Box>
      </div>
    </Section>
  );
};
