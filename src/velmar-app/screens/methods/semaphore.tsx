/*
 * Explains the three levels of a balance light and, once it is known, states the person's own
 * level for today. `useAnswer` runs the request; while there is no answer, or after a failure, the
 * notice is left out and the explanation stands by itself.
 */
import { obtenerSemaforoEquilibrio } from '../../data/api/wellbeing';
import { todayIsoDate } from '../../engine/clock';
import { useAnswer } from '../comun/use-answer';
import { Section } from './section';

const LEVELS = [
  {
    light: 'bg-ok',
    title: 'Verde · Todo marcha en armonía',
    text: 'Tu día tiene espacio para respirar. Sigue a tu ritmo.',
  },
  {
    light: 'bg-warn',
    title: 'Naranja · Ajuste preventivo suave',
    text: 'Un aviso amable antes de que te satures: por ejemplo, con más de 4.5 horas pendientes o un par de tareas vencidas. Te propone mover lo secundario.',
  },
  {
    light: 'bg-bad',
    title: 'Rojo · Momento de soltar carga sin culpa',
    text: 'Alivio en un clic: pasa lo vencido a mañana, vacía tu mente por voz o quédate con una sola misión ligera.',
  },
];

/**
 * A colour without an entry falls back to `is-bad` where this is read, so red needs none, and an
 * unknown colour looks like red too.
 */
const TONES: Record<string, string> = { VERDE: 'is-ok', NARANJA: 'is-warn' };

export const Semaphore = () => {
  // The date is read inside the callback, so each run asks for the day that is current then.
  const { data, failure } = useAnswer(
    () => obtenerSemaforoEquilibrio(todayIsoDate()),
    'No se pudo leer tu equilibrio.',
  );
  // A failure wins over `data`, even if that still holds a value, so no level is stated as current
  // after a failed request.
  const now = failure ? null : data;
  return (
    <Section
      title="Agente guardián con semáforo de equilibrio IA: conciencia serena, cero presión"
      lead="Mira tu carga por ti y te acompaña con calma. No está para regañarte ni para darte más trabajo."
    >
      {now && (
        <p class={`tesmor-notice ${TONES[now.color] ?? 'is-bad'}`}>
          Tu estado actual: Semáforo en {now.color.toLowerCase()} ({now.puntajeEquilibrio}% equilibrio)
        </p>
      )}
      <ul class="grid gap-4 lg:grid-cols-3">
        {LEVELS.map(({ light, title, text }) => (
          <li key={title} class="rounded-control border border-line p-4 text-sm">
            <span class={`mb-3 block size-5 rounded-full ${light}`} />
            <h3 class="text-base">{title}</h3>
            <p class="mt-1 text-ink-2">{text}</p>
          </li>
        ))}
      </ul>
    </Section>
  );
};
