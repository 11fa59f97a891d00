import { useRef, useState } from 'preact/hooks';
import { desplazarHasta } from '../../../runtime/movimiento';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import type { Root } from '../../root/contract';
import { Icon } from '../comun/icon';
import { Retry } from '../comun/retry';
import { CoachChat } from './chat';
import { Horizons, Lifestyle } from './horizons';
import { Pillars } from './pillars';
import { useGoals } from './use-goals';

const GUIDE = [
  {
    title: 'Verbo de acción + resultado medible',
    text: 'Evita los deseos vagos y escribe metas que puedas comprobar. En vez de «ser mejor en inglés»: «aprobar el examen B1 en diciembre».',
  },
  {
    title: 'Conexión fija + flexible en tu agenda',
    text: 'Tu meta de corto plazo recibe un bloque fijo a tu hora de mayor energía; las de mediano plazo avanzan con misiones flexibles.',
  },
  {
    title: 'Termómetro de alineación IA (0-100%)',
    text: 'Cada tarea que creas o dictas recibe su porcentaje de impacto en tus metas.',
  },
];

const Guide = () => (
  <ol class="tesmor-card grid gap-4 p-4 text-sm lg:grid-cols-3">
    {GUIDE.map(({ title, text }, index) => (
      <li key={title}>
        <strong class="block">
          {index + 1}. {title}
        </strong>
        {text}
      </li>
    ))}
  </ol>
);

const Title = () => <h1 class="text-xl sm:text-2xl">Arquitecto de estilo de vida y objetivos clave</h1>;

export function GoalsScreen({ root }: { root: Root }) {
  const { goals, problem, isLoading, reload, notice, save, asked, ask } = useGoals(root);
  const [isGuideOpen, setGuideOpen] = useState(false);
  const chat = useRef<HTMLDivElement>(null);
  const wasShown = useRef(false);
  wasShown.current ||= goals !== null && (goals.missing === null || !isLoading);
  if (!goals || !wasShown.current)
    return (
      <div class="space-y-4">
        <Title />
        <p class="tesmor-card p-6 text-center text-ink-2">Sincronizando tu arquitecto de vida y objetivos IA...</p>
      </div>
    );

  const askInSight = (mensaje: string) => {
    if (chat.current) desplazarHasta(chat.current, 'center');
    void ask({ mensaje });
  };
  const makeRoutine = () =>
    ask({
      mensaje: `Genérame mi rutina base de tareas Fijas y Flex para el día ${root.selectedDate} alineada a mis objetivos clave.`,
      generarRutina: true,
    });

  return (
    <div class="space-y-4">
      <header class="flex flex-wrap items-center justify-between gap-3">
        <div class="min-w-0 flex-1 basis-80">
          <p class="text-sm text-ink-2 narrow:hidden">Personalización inteligente y brújula de metas</p>
          <Title />
          <p class="text-sm text-ink-2 narrow:hidden">
            Velmar evalúa cuánto aporta cada tarea fija o flexible a tu futuro.
          </p>
        </div>
        <div class="flex flex-wrap items-center gap-2">
          <button
            type="button"
            class="tesmor-btn px-3"
            aria-expanded={isGuideOpen}
            onClick={() => setGuideOpen(!isGuideOpen)}
          >
            <Icon name="help" />
            <span class="narrow:sr-only">
              {isGuideOpen ? 'Ocultar guía de metas' : '¿Cómo estructurar mis objetivos?'}
            </span>
          </button>
          <button
            type="button"
            class="tesmor-btn is-primary"
            disabled={asked !== null}
            aria-busy={asked?.generarRutina}
            onClick={alPrimerClic(makeRoutine)}
          >
            <Icon name="wand_stars" />
            {asked?.generarRutina ? 'Diseñando rutina...' : 'Generar rutina IA para hoy'}
          </button>
        </div>
      </header>
      {isGuideOpen && <Guide />}
      <Retry reason={problem} onRetry={reload} />
      <Pillars
        saved={goals.perfil.pilares5am}
        isKnown={goals.missing === null}
        isThinking={asked !== null}
        askCoach={askInSight}
        save={save}
      />
      <div class="grid items-start gap-4 xl:grid-cols-[minmax(0,3fr)_minmax(0,2fr)]">
        <div ref={chat}>
          <CoachChat messages={goals.mensajesChat} asked={asked} ask={ask} />
        </div>
        <div class="space-y-4">
          <Lifestyle profile={goals.perfil} save={save} />
          <Horizons profile={goals.perfil} save={save} guide={goals.guiaEstructuraMetas} />
        </div>
      </div>
      {notice && (
        <div class="tesmor-notice is-ok sticky bottom-[var(--foot-h)] z-20 flex-wrap" role="status">
          <span class="grow basis-56">{notice}</span>
          <button type="button" class="tesmor-btn" onClick={() => root.showView('calendario')}>
            Ver en mi agenda →
          </button>
        </div>
      )}
    </div>
  );
}
