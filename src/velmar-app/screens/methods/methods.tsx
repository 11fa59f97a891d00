/*
 * Shows one explanation at a time, chosen from a row of tabs. `SECTIONS` drives it all: its keys
 * become the tabs, `label` names both the tab and the panel, and `Content` is the component drawn
 * in the panel. `shown` is the only state, and changing it replaces one component by another, so
 * whatever local state the earlier one had is lost.
 */
import { useState } from 'preact/hooks';
import type { Root } from '../../root/contract';
import { DayRhythm } from './day-rhythm';
import { Dictation } from './dictation';
import { Flow } from './flow';
import { Matrix } from './matrix';
import { Pillars } from './pillars';
import { Semaphore } from './semaphore';

/**
 * The tabs follow the order of these keys, and a new entry is enough to get a new tab. Each
 * `Content` is given `root`, though it may ignore it as `Semaphore` does.
 */
const SECTIONS = {
  flowtime: { label: 'Flujo y ruleta', Content: Flow },
  club5am: { label: 'Club 5 AM + SMART', Content: Pillars },
  semaforo: { label: 'Semáforo IA', Content: Semaphore },
  voz_buzon: { label: 'Voz IA y Buzón', Content: Dictation },
  matriz: { label: 'Matriz 4 cuadrantes', Content: Matrix },
  circadiano: { label: 'Agenda multi-hora', Content: DayRhythm },
};
/**
 * `Object.keys` gives plain strings, so the tab list casts them to this type; that holds because
 * `SECTIONS` is a literal with no further keys.
 */
type SectionName = keyof typeof SECTIONS;

/** Explains the app's methods, each with something to try at once. */
export function MethodsScreen({ root }: { root: Root }) {
  const [shown, setShown] = useState<SectionName>('flowtime');
  // `Content` needs its capital letter, as JSX takes a lower-case name for an HTML element.
  const { Content, label } = SECTIONS[shown];
  return (
    <div class="space-y-4">
      <header>
        <p class="text-sm text-ink-2 narrow:hidden">
          Arquitectura cognitiva, diagramas interactivos y métodos integrados
        </p>
        <h1 class="text-xl sm:text-2xl">Cómo funciona el ecosistema inteligente de Tesmor Velmar</h1>
        <p class="mt-1 text-sm text-ink-2 narrow:hidden">
          Cinco motores trabajan juntos: ánimo y ruleta, metas SMART, semáforo de equilibrio, dictado con Buzón Nube y
          una agenda que cuida tu energía.
        </p>
      </header>
      <div
        class="-mx-[var(--gutter)] flex gap-2 overflow-x-auto px-[var(--gutter)] py-1.5"
        role="tablist"
        aria-label="Métodos"
      >
        {(Object.keys(SECTIONS) as SectionName[]).map((name) => (
          <button
            key={name}
            type="button"
            role="tab"
            class={`tesmor-chip ${name === shown ? 'active' : ''}`}
            aria-selected={name === shown}
            onClick={() => setShown(name)}
          >
            {SECTIONS[name].label}
          </button>
        ))}
      </div>
      <div role="tabpanel" aria-label={label}>
        <Content root={root} />
      </div>
    </div>
  );
}
