import { useState } from 'preact/hooks';
import type { Icono } from '../../../estilos/iconos';
import type { LifeProfile, PillarGoal, PillarKey, SmartGoalTexts } from '../../engine/life-profile';
import { useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';
import { type PillarDrafts, withDrafts, withExample, withoutExample, withoutSaved, withText } from './drafts';
import type { GoalsState } from './use-goals';

const ICONS: Record<PillarKey, Icono> = {
  MENTALIDAD: 'psychology',
  CORAZON: 'favorite',
  SALUD: 'fitness_center',
  ALMA: 'spa',
};

const FIRST_HOUR = [
  { time: '05:00-05:20', label: '1. Moverse (Salud · Healthset)', hint: 'Activa el cuerpo hasta sudar un poco.' },
  {
    time: '05:20-05:40',
    label: '2. Reflexionar (Corazón y Alma)',
    hint: 'Respira, agradece y escribe qué quieres de tu día.',
  },
  {
    time: '05:40-06:00',
    label: '3. Crecer (Mentalidad · Mindset)',
    hint: 'Lee, estudia o escucha algo que te enseñe.',
  },
];

const PARTS = [
  { part: 'especifico', letter: 'S', label: 'S · Específico (qué harás)', example: 'Acción concreta sin ambigüedad' },
  { part: 'medible', letter: 'M', label: 'M · Medible (cuánto)', example: 'Ej: 20 min, 5 días/semana' },
  { part: 'alcanzable', letter: 'A', label: 'A · Alcanzable (cómo)', example: 'Bloque realista en tu día' },
  { part: 'relevante', letter: 'R', label: 'R · Relevante (para qué)', example: 'Impacto en tu bienestar y futuro' },
  { part: 'tiempoLimite', letter: 'T', label: 'T · Tiempo límite (cuándo)', example: 'Ej: Próximas 4 semanas' },
] as const;

const STRONG = 80;
const toneOf = (score: number) => (score >= STRONG ? 'is-ok' : score > 0 ? 'is-warn' : '');
const isReady = ({ esCompletoSmart, puntajeSmart }: PillarGoal) => esCompletoSmart || puntajeSmart >= STRONG;

const helpWith = ({ nombre, imperioInterior, tituloSmart }: PillarGoal) =>
  tituloSmart.trim()
    ? `Coach IA, ayúdame a perfeccionar mi objetivo SMART del pilar ${nombre} (${imperioInterior}) del Club de las 5 AM: "${tituloSmart}".`
    : `Guíame paso a paso en los 4 pilares del Club de las 5 AM para definir un objetivo SMART en mi pilar de ${nombre} (${imperioInterior}).`;

interface PillarCardProps {
  goal: PillarGoal;
  isSelected: boolean;
  /** Whether the saved goals have reached this device. */
  isKnown: boolean;
  onSelect(): void;
}

const PillarCard = ({ goal, isSelected, isKnown, onSelect }: PillarCardProps) => (
  <button
    type="button"
    class="flex min-w-0 flex-col items-start gap-1.5 rounded-control border border-line p-3 text-start text-sm hover:bg-sunken aria-pressed:border-action aria-pressed:bg-action-soft"
    aria-pressed={isSelected}
    onClick={onSelect}
  >
    <span class="flex w-full flex-wrap items-center gap-x-2 gap-y-1 font-semibold">
      <Icon name={ICONS[goal.clave]} />
      <span class="grow">{goal.nombre}</span>
      {isKnown && <span class={`tesmor-badge num ${toneOf(goal.puntajeSmart)}`}>SMART {goal.puntajeSmart}%</span>}
    </span>
    <span class="text-xs text-ink-2">{goal.imperioInterior}</span>
    <span class="wrap-anywhere sm:line-clamp-2">{goal.tituloSmart.trim() || goal.invitacionSmart}</span>
    {isKnown && (
      <span class="mt-auto flex gap-1" aria-hidden="true">
        {PARTS.map(({ part, letter }) => (
          <span
            key={part}
            class={`grid size-5 place-items-center rounded-tag border text-xs font-semibold ${goal.criteriosCumplidos[part] ? 'border-ok bg-ok text-on-ok' : 'border-edge text-ink-2'}`}
          >
            {letter}
          </span>
        ))}
      </span>
    )}
  </button>
);

interface PillarFieldsProps {
  goal: PillarGoal;
  onText(text: Partial<SmartGoalTexts>): void;
}

/** A field that is as high as its text, where browsers can do that. */
const GROWING = 'tesmor-input field-sizing-content min-h-[var(--tap)]';

const PillarFields = ({ goal, onText }: PillarFieldsProps) => (
  <div class="grid gap-3 sm:grid-cols-2 lg:grid-cols-5">
    <label class="tesmor-field sm:col-span-2 lg:col-span-5">
      <span class="label">Meta SMART principal de {goal.nombre}</span>
      <textarea
        class={GROWING}
        rows={3}
        placeholder={goal.ejemploSmart.tituloSmart}
        value={goal.tituloSmart}
        onInput={({ currentTarget: { value } }) => onText({ tituloSmart: value })}
      />
    </label>
    {PARTS.map(({ part, label, example }) => (
      <label key={part} class="tesmor-field">
        <span class="label">{label}</span>
        <textarea
          class={GROWING}
          rows={3}
          placeholder={example}
          value={goal[part]}
          onInput={({ currentTarget: { value } }) => onText({ [part]: value })}
        />
      </label>
    ))}
  </div>
);

const FirstHour = () => (
  <dl class="grid gap-x-4 gap-y-2 rounded-control bg-sunken p-3 text-sm lg:grid-cols-3 narrow:order-last">
    {FIRST_HOUR.map(({ time, label, hint }) => (
      <div key={time}>
        <dt class="font-semibold">
          <span class="num text-ink-2">{time}</span> {label}
        </dt>
        <dd class="text-ink-2 narrow:hidden">{hint}</dd>
      </div>
    ))}
  </dl>
);

interface PillarsProps extends Pick<GoalsState, 'save'> {
  saved: LifeProfile['pilares5am'];
  /** Whether the saved goals have reached this device. */
  isKnown: boolean;
  isThinking: boolean;
  askCoach(mensaje: string): void;
}

const NOTHING: PillarDrafts = {};

export function Pillars({ saved, isKnown, isThinking, askCoach, save }: PillarsProps) {
  const { latest, change } = useDraft('pilares', NOTHING);
  const [selected, setSelected] = useState<PillarKey>('MENTALIDAD');
  const [isSaving, setSaving] = useState(false);
  const drafts = latest();
  const goals = withDrafts(drafts, saved);
  const goal = goals.find(({ clave }) => clave === selected) as PillarGoal;
  const isExample = drafts[selected]?.beforeExample !== undefined;

  const submit = async (event: SubmitEvent) => {
    event.preventDefault();
    if (isSaving) return;
    setSaving(true);
    const written = goals.filter(({ clave }) => drafts[clave]);
    const isSaved = await save(
      { completadoOnboardingIA: true, ...(written.length && { pilares5am: written }) },
      {
        done: 'Tus objetivos SMART en los 4 pilares del Club de las 5 AM quedaron sincronizados con tu Coach IA.',
        refused: 'No se pudieron guardar tus pilares SMART en este momento.',
      },
    );
    setSaving(false);
    if (isSaved) change((now) => withoutSaved(now, drafts));
  };

  return (
    <section class="tesmor-card flex flex-col gap-4 p-4">
      <header class="flex flex-wrap items-center justify-between gap-3">
        <div class="min-w-0 flex-1 basis-80">
          <p class="text-sm text-ink-2">Método El Club de las 5 AM · Los 4 imperios interiores</p>
          <h2 class="text-lg">Diseña objetivos SMART en tus 4 pilares de vida</h2>
          <p class="text-sm text-ink-2 narrow:hidden">
            Equilibra Mentalidad, Corazón, Salud y Alma con objetivos SMART: específicos, medibles, alcanzables,
            relevantes y con tiempo límite.
          </p>
        </div>
        {isKnown && <p class="num font-semibold">{goals.filter(isReady).length}/4 pilares SMART listos</p>}
        <button
          type="button"
          class="tesmor-btn"
          disabled={isThinking}
          onClick={() =>
            askCoach('Guíame en los 4 pilares del Club de las 5 AM con objetivos SMART según mi estilo de vida actual')
          }
        >
          Pedir diagnóstico 5 AM al Coach IA
        </button>
      </header>
      <FirstHour />
      <div class="grid grid-cols-[repeat(auto-fit,minmax(min(100%,14.5rem),1fr))] gap-2">
        {goals.map((one) => (
          <PillarCard
            key={one.clave}
            goal={one}
            isSelected={one === goal}
            isKnown={isKnown || drafts[one.clave] !== undefined}
            onSelect={() => setSelected(one.clave)}
          />
        ))}
      </div>
      <form class="space-y-4" onSubmit={submit}>
        <div class="flex flex-wrap items-center justify-between gap-3">
          <div class="min-w-0 flex-1 basis-80">
            <h3 class="text-base">
              Objetivo SMART para {goal.nombre} ({goal.imperioInterior})
            </h3>
            <p class="text-sm text-ink-2">{goal.descripcion}</p>
            <p class="num text-sm text-ink-2">{goal.bloque202020}</p>
          </div>
          <div class="flex flex-wrap gap-2">
            <button
              type="button"
              class="tesmor-btn is-quiet"
              onClick={() => change((now) => (isExample ? withoutExample(now, selected) : withExample(now, goal)))}
            >
              <Icon name={isExample ? 'undo' : 'lightbulb'} />
              {isExample ? 'Quitar ejemplo' : 'Usar ejemplo guía SMART'}
            </button>
            <button
              type="button"
              class="tesmor-btn is-quiet"
              disabled={isThinking}
              onClick={() => askCoach(helpWith(goal))}
            >
              <Icon name="wand_stars" />
              Pulir este pilar con el Coach IA
            </button>
          </div>
        </div>
        <PillarFields key={selected} goal={goal} onText={(text) => change((now) => withText(now, selected, text))} />
        <div class="flex flex-wrap items-center justify-between gap-3">
          {(isKnown || drafts[selected]) && (
            <div class="min-w-0 flex-1 basis-60 space-y-1">
              <p class="num text-sm font-semibold">
                Solidez SMART de {goal.nombre}: {goal.puntajeSmart}%
              </p>
              <div class={`tesmor-progress ${goal.puntajeSmart >= STRONG ? 'text-ok' : ''}`}>
                <span style={{ width: `${goal.puntajeSmart}%` }} />
              </div>
            </div>
          )}
          <button type="submit" class="tesmor-btn is-primary" disabled={isSaving} aria-busy={isSaving}>
            {isSaving ? 'Guardando 4 pilares...' : 'Guardar mis 4 pilares SMART'}
          </button>
        </div>
      </form>
    </section>
  );
}
