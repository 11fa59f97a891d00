import { useLayoutEffect, useRef } from 'preact/hooks';
import { leerDesde } from '../../../runtime/conversacion/al-ultimo';
import type { CoachChatMessage } from '../../engine/life-profile';
import { useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';
import { Logo } from '../comun/logo';
import type { GoalsState } from './use-goals';

const SUGGESTIONS = [
  'Guíame en los 4 pilares del Club de las 5 AM con objetivos SMART',
  '¿Cómo estructuro mis objetivos clave (OKR) paso a paso?',
  'Trabajo, estudio y hago ejercicio; mi mayor energía es en la mañana',
  'Genérame mi rutina de tareas Fijas y Flex para hoy',
];

const suggestionsAfter = (messages: readonly CoachChatMessage[]) =>
  messages.filter(({ rol }) => rol === 'ASSISTANT').at(-1)?.metadatos?.preguntasSugeridas ?? SUGGESTIONS;

const Said = ({ text }: { text: string }) => (
  <li class="ml-auto w-fit max-w-[85%] rounded-card bg-action-soft px-3 py-2 wrap-anywhere whitespace-pre-line">
    {text}
  </li>
);

const Answered = ({ text, tags = [] }: { text: string; tags?: string[] | undefined }) => (
  <li class="w-fit max-w-[92%] space-y-2 rounded-card bg-sunken px-3 py-2">
    <p class="text-xs font-semibold text-ink-2">Arquitecto Velmar IA</p>
    <p class="wrap-anywhere whitespace-pre-line">{text}</p>
    {tags.length > 0 && (
      <p class="flex flex-wrap gap-1">
        {tags.map((tag) => (
          <span key={tag} class="tesmor-badge is-info">
            {tag}
          </span>
        ))}
      </p>
    )}
  </li>
);

interface ChatProps extends Pick<GoalsState, 'asked' | 'ask'> {
  messages: readonly CoachChatMessage[];
}

export function CoachChat({ messages, asked, ask }: ChatProps) {
  const { latest, change } = useDraft('coach', '');
  const title = useRef<HTMLHeadingElement>(null);
  const list = useRef<HTMLDivElement>(null);
  const isThinking = asked !== null;
  const text = latest();
  // biome-ignore lint/correctness/useExhaustiveDependencies: another message is the newest
  useLayoutEffect(() => {
    const [question] = [...(list.current?.querySelectorAll('li') ?? [])].slice(-2);
    if (!list.current || !question) return;
    leerDesde(list.current, question);
    // On a phone the suggestions alone fill the page. Who wants a routine has asked further up, and is told there.
    if (asked && !asked.generarRutina) title.current?.scrollIntoView({ block: 'nearest' });
  }, [messages.length, isThinking]);

  const submit = async (event: SubmitEvent) => {
    event.preventDefault();
    if (!text.trim() || isThinking) return;
    change(() => '');
    const isAnswered = await ask({ mensaje: text.trim() });
    if (!isAnswered) change((later) => `${text} ${later}`.trim());
  };

  return (
    <section class="tesmor-card space-y-3 p-4">
      <div class="flex items-center gap-3">
        <Logo isSmall />
        <div class="min-w-0 flex-1">
          <h2 ref={title} class="text-lg">
            Chat con tu Coach de Vida y Metas IA
          </h2>
          <p class="text-sm text-ink-2">Cuéntame tu rutina, qué estudias o trabajas y qué quieres lograr</p>
        </div>
        <span class="tesmor-badge is-ok">Activo</span>
      </div>
      <div
        ref={list}
        class="max-h-96 overflow-y-auto text-sm xl:max-h-[min(640px,100dvh-23rem)]"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, also with the keys
        tabIndex={0}
      >
        <ul class="space-y-3" aria-label="Conversación" aria-live="polite">
          {messages.map(({ idMensaje, rol, mensaje, metadatos }) =>
            rol === 'USER' ? (
              <Said key={idMensaje} text={mensaje} />
            ) : (
              <Answered key={idMensaje} text={mensaje} tags={metadatos?.etiquetasDetectadas} />
            ),
          )}
          {asked && <Said text={asked.mensaje} />}
          {asked && <Answered text="Analizando tu estilo de vida y calibrando tus objetivos clave..." />}
        </ul>
      </div>
      <div class="tesmor-chips">
        {suggestionsAfter(messages).map((mensaje) => (
          <button
            key={mensaje}
            type="button"
            class="tesmor-chip"
            disabled={isThinking}
            onClick={() => ask({ mensaje })}
          >
            {mensaje}
          </button>
        ))}
      </div>
      <form class="flex items-end gap-2" onSubmit={submit}>
        <textarea
          class="tesmor-input"
          rows={2}
          aria-label="Tu mensaje para el coach"
          placeholder="Ej: Trabajo por la mañana, estudio en la tarde y mi meta es..."
          value={text}
          onInput={({ currentTarget: { value } }) => change(() => value)}
        />
        <button type="submit" class="tesmor-btn is-primary" disabled={isThinking || !text.trim()}>
          <Icon name="send" />
          <span class="narrow:sr-only">Enviar</span>
        </button>
      </form>
    </section>
  );
}
