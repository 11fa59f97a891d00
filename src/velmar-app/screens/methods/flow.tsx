/*
 * Presents two ways to pick an activity, by mood or by chance, as a diagram in which both lead to
 * one focus clock. The buttons handed to `Section` call `root.openMood` with the mode of each way,
 * so the reader can try what is drawn. Below the diagram, the phases are listed from a constant
 * table. No task data is read and no state is kept here; `root` is touched only on a click.
 */
import type { Root } from '../../root/contract';
import { Icon } from '../comun/icon';
import { Arrow, Box, Section } from './section';

/**
 * The position gives the phase number: the first pair shows as `Fase 01`, the fifth as `Fase 05`.
 * The zero is fixed text in the markup, so this numbering fits up to nine entries. Titles double
 * as list keys and must differ.
 */
const PHASES = [
  ['Ánimo o giro de ruleta', 'Elige entre una sugerencia que parte de cómo te sientes y un giro al azar.'],
  ['Decisión 100% tuya', 'Nada se te impone: aceptas, giras otra vez o descansas.'],
  ['Puentes desde Buzón Nube', 'Si sale una idea de tu buzón y la aceptas, se vuelve una misión de enfoque.'],
  ['Reloj Flowtime inmortal', 'El reloj sigue corriendo aunque cambies de sección o recargues la página.'],
  ['Descanso y bitácora', 'Tomas tu descanso, y el tiempo que de verdad invertiste queda en tu bitácora.'],
] as const;

/**
 * Both arrows take `staysDown` because the parts of this diagram stay stacked at every width;
 * without it they would turn to the right from `lg` on.
 */
export const Flow = ({ root }: { root: Root }) => (
  <Section
    title="Diagrama de doble vía: estado de ánimo 24/7 o ruleta aleatoria de actividades"
    actions={
      <>
        <button type="button" class="tesmor-btn is-primary" onClick={() => root.openMood('ANIMO')}>
          <Icon name="mood" />
          Probar sintonía de ánimo
        </button>
        <button type="button" class="tesmor-btn" onClick={() => root.openMood('RULETA')}>
          <Icon name="casino" />
          Girar ruleta aleatoria
        </button>
      </>
    }
  >
    <div class="mx-auto max-w-3xl space-y-2 text-center">
      <Box title="¿Qué hago ahora?" isEnd>
        Cero parálisis por análisis
      </Box>
      <Arrow staysDown />
      <div class="grid gap-4 sm:grid-cols-2">
        <Box title="Vía 1 · Escaneo de ánimo y energía">
          En cuatro toques cruza cómo te sientes con tus metas, y te sugiere la misión que mejor te queda ahora.
        </Box>
        <Box title="Vía 2 · Ruleta aleatoria Velmar">
          Gira entre los pendientes de tu agenda y de tu buzón. Aceptas lo que salga o giras otra vez.
        </Box>
      </div>
      <Arrow staysDown />
      <Box title="Inmersión en Reloj Flowtime / Pomodoro" isEnd>
        + Descanso ultradiano proporcional (20%)
      </Box>
    </div>
    <ol class="grid gap-4 sm:grid-cols-2 lg:grid-cols-5">
      {PHASES.map(([title, text], index) => (
        <li key={title} class="border-t-2 border-line pt-3 text-sm">
          <span class="num text-ink-2">Fase 0{index + 1}</span>
          <h3 class="text-base">{title}</h3>
          <p class="mt-1 text-ink-2">{text}</p>
        </li>
      ))}
    </ol>
  </Section>
);
