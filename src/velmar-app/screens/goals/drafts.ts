// Keeps what somebody has written of their goals and not saved yet.
import type { LifeProfile, PillarGoal, PillarKey, SmartGoalTexts } from '../../engine/life-profile';
import { lifePillars, mergePillarGoals } from '../../engine/pillars';

export type HorizonDraft = Pick<LifeProfile, 'objetivosCortoPlazo' | 'objetivosMedianoPlazo' | 'objetivosLargoPlazo'>;

interface PillarDraft {
  texts: Partial<SmartGoalTexts>;
  /** The texts that the example has replaced. */
  beforeExample?: Partial<SmartGoalTexts>;
}

export type PillarDrafts = Partial<Record<PillarKey, PillarDraft>>;

/** Gives all four goals as they would be saved now. */
export const withDrafts = (drafts: PillarDrafts, saved: LifeProfile['pilares5am']): PillarGoal[] =>
  mergePillarGoals(
    lifePillars.map(({ clave }) => ({
      ...saved?.filter((goal) => goal.clave === clave).at(-1),
      ...drafts[clave]?.texts,
      clave,
    })),
  );

export const withText = (drafts: PillarDrafts, clave: PillarKey, text: Partial<SmartGoalTexts>): PillarDrafts => ({
  ...drafts,
  [clave]: { ...drafts[clave], texts: { ...drafts[clave]?.texts, ...text } },
});

export const withExample = (drafts: PillarDrafts, { clave, ejemploSmart }: PillarGoal): PillarDrafts => ({
  ...drafts,
  [clave]: { texts: ejemploSmart, beforeExample: drafts[clave]?.texts ?? {} },
});

export function withoutExample(drafts: PillarDrafts, clave: PillarKey): PillarDrafts {
  const { [clave]: draft, ...others } = drafts;
  const texts = draft?.beforeExample ?? {};
  return Object.keys(texts).length ? { ...others, [clave]: { texts } } : others;
}

/** Drops what has been saved; what was written since then is still to be saved. */
export const withoutSaved = <Draft extends object>(now: Draft, sent: Draft): Draft =>
  Object.fromEntries(Object.entries(now).filter(([name, value]) => value !== sent[name as keyof Draft])) as Draft;
