import { useState } from 'preact/hooks';
import type { Icono } from '../../../estilos/iconos';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import type { LifeProfile } from '../../engine/life-profile';
import { useDraft } from '../comun/drafts';
import { Icon } from '../comun/icon';
import { Segments } from '../comun/segments';
import { type HorizonDraft, withoutSaved } from './drafts';
import type { GoalsState } from './use-goals';

const HABITS: { habit: 'trabaja' | 'estudia' | 'haceEjercicio'; label: string; icon: Icono }[] = [
  { habit: 'trabaja', label: 'Trabajo', icon: 'domain' },
  { habit: 'estudia', label: 'Estudio', icon: 'school' },
  { habit: 'haceEjercicio', label: 'Ejercicio', icon: 'fitness_center' },
];

const BEST_HOURS = [
  ['MANANA', 'Mañana'],
  ['TARDE', 'Tarde'],
  ['NOCHE', 'Noche'],
] as const;

const HORIZONS = [
  {
    horizon: 'objetivosCortoPlazo',
    label: 'Meta #1 de corto plazo (próximas 4 semanas)',
    example: 'Ej: Aprobar mis exámenes parciales y entregar proyecto...',
  },
  {
    horizon: 'objetivosMedianoPlazo',
    label: 'Meta de mediano plazo (3 a 6 meses)',
    example: 'Ej: Dominar inglés técnico, sostener hábito de ejercicio...',
  },
  {
    horizon: 'objetivosLargoPlazo',
    label: 'Visión de largo plazo (1 año o más)',
    example: 'Ej: Graduarme con excelencia / Liderar mi área profesional...',
  },
] as const;

const REFUSED = 'No se pudieron guardar los objetivos en este momento.';

interface SectionProps extends Pick<GoalsState, 'save'> {
  profile: LifeProfile;
}

/** Says whether the person has a habit; "—" where they haven't told. */
const stateOf = (isSo: boolean | undefined) => (isSo === undefined ? '—' : isSo ? 'Activo' : 'No');

export const Lifestyle = ({ profile, save }: SectionProps) => (
  <section class="tesmor-card space-y-4 p-4">
    <div class="space-y-2">
      <h2 class="flex items-baseline justify-between gap-2 text-lg">
        1. Tu estilo de vida actual <span class="text-xs font-normal text-ink-2">Toque rápido</span>
      </h2>
      <div class="grid grid-cols-[repeat(auto-fit,minmax(min(100%,5.5rem),1fr))] gap-2">
        {HABITS.map(({ habit, label, icon }) => (
          <button
            key={habit}
            type="button"
            class="flex flex-col items-center rounded-control border border-line px-1 py-2 text-sm hover:bg-sunken aria-pressed:border-action aria-pressed:bg-action-soft aria-pressed:text-action-ink"
            aria-pressed={profile[habit] ?? false}
            onClick={alPrimerClic(() =>
              save(
                { [habit]: !profile[habit] },
                { done: 'Estilo de vida sincronizado con tu evaluador IA.', refused: REFUSED },
              ),
            )}
          >
            <Icon name={icon} />
            <strong>{label}</strong>
            <span class="text-xs">{stateOf(profile[habit])}</span>
          </button>
        ))}
      </div>
    </div>
    <fieldset>
      <legend class="mb-2 text-sm font-semibold">¿A qué hora tienes mayor claridad y energía mental?</legend>
      <Segments
        choices={BEST_HOURS}
        chosen={profile.horarioPicoEnergia}
        onChoose={(band) => {
          if (profile.horarioPicoEnergia === band) return;
          const done = `Pico de energía ajustado a la ${Object.fromEntries(BEST_HOURS)[band]?.toLowerCase()}.`;
          void save({ horarioPicoEnergia: band }, { done, refused: REFUSED });
        }}
      />
    </fieldset>
  </section>
);

const NOTHING: HorizonDraft = {};

export function Horizons({ profile, save, guide }: SectionProps & { guide: string }) {
  const { latest, change } = useDraft('horizontes', NOTHING);
  const [isSaving, setSaving] = useState(false);
  const draft = latest();

  const submit = async (event: SubmitEvent) => {
    event.preventDefault();
    if (isSaving) return;
    setSaving(true);
    const isSaved = await save(
      { ...draft, completadoOnboardingIA: true },
      { done: 'Tus objetivos clave quedaron guardados. Cada tarea será evaluada contra ellos.', refused: REFUSED },
    );
    setSaving(false);
    if (isSaved) change((now) => withoutSaved(now, draft));
  };

  return (
    <form class="tesmor-card space-y-4 p-4" onSubmit={submit}>
      <h2 class="flex flex-wrap items-center justify-between gap-2 text-lg">
        2. Tus objetivos clave (brújula IA) <span class="tesmor-badge is-info">Evalúa cada tarea</span>
      </h2>
      {HORIZONS.map(({ horizon, label, example }) => (
        <label key={horizon} class="tesmor-field">
          <span class="label">{label}</span>
          <textarea
            class="tesmor-input"
            rows={2}
            placeholder={example}
            value={draft[horizon] ?? profile[horizon] ?? ''}
            onInput={({ currentTarget: { value } }) => change((now) => ({ ...now, [horizon]: value }))}
          />
        </label>
      ))}
      <button type="submit" class="tesmor-btn is-primary w-full" disabled={isSaving} aria-busy={isSaving}>
        {isSaving ? 'Guardando objetivos...' : 'Guardar objetivos y calibrar evaluador IA'}
      </button>
      {guide && (
        <p class="text-sm text-ink-2">
          <strong>Tip Velmar:</strong> {guide}
        </p>
      )}
    </form>
  );
}
