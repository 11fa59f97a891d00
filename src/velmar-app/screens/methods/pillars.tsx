/*
 * Draws a diagram in three parts: a morning hour split into three blocks of twenty minutes, four
 * areas of life, and the five SMART checks. The middle part comes from `PILLARS` and the outer
 * ones are written out in the markup. `root` serves only the button, which calls
 * `root.showView('metas')`.
 */
import type { Root } from '../../root/contract';
import { Icon } from '../comun/icon';
import { Arrow, Box, Section } from './section';

/**
 * Each number is part of its title, so moving an entry means renumbering by hand. The title is
 * also the list key and must be unique.
 */
const PILLARS = [
  ['1. Mentalidad · Mindset (Psicología y foco)', 'Lo que piensas, lo que aprendes y a qué le pones atención.'],
  ['2. Corazón · Heartset (Vida emocional)', 'Lo que sientes, y cómo te tratas y tratas a los demás.'],
  ['3. Salud · Healthset (Vitalidad física)', 'Tu energía: cómo te mueves, comes y duermes.'],
  ['4. Alma · Soulset (Serenidad y propósito)', 'Lo que te da calma y le da sentido a tu esfuerzo.'],
] as const;

/**
 * From `lg` on, the grid has five tracks for box, arrow, boxes, arrow, box, so the children must
 * keep this number and order. Below that they stack in one column. The arrows go without
 * `staysDown` to follow suit: down when stacked, right when side by side.
 */
export const Pillars = ({ root }: { root: Root }) => (
  <Section
    title="Los 4 imperios interiores del Club de las 5 AM + arquitectura SMART"
    lead="Mente, emoción, cuerpo y propósito se sostienen entre sí: si solo cuidas uno, los otros lo resienten."
    actions={
      <button type="button" class="tesmor-btn is-primary" onClick={() => root.showView('metas')}>
        <Icon name="target" />
        Configurar mis 4 pilares SMART
      </button>
    }
  >
    <div class="grid items-center gap-2 lg:grid-cols-[1fr_auto_1.4fr_auto_1fr]">
      <Box title="Fórmula 20 / 20 / 20" isEnd>
        <p>Hora de la victoria</p>
        <ul class="num mt-2 space-y-1">
          <li>05:00-05:20 · Moverse (Salud)</li>
          <li>05:20-05:40 · Reflexionar (Corazón/Alma)</li>
          <li>05:40-06:00 · Crecer (Mentalidad)</li>
        </ul>
      </Box>
      <Arrow />
      <div class="grid gap-2">
        {PILLARS.map(([title, text]) => (
          <Box key={title} title={title}>
            {text}
          </Box>
        ))}
      </div>
      <Arrow />
      <Box title="Filtro SMART + Coach IA" isEnd>
        <ul class="space-y-1">
          <li>S · Específico (acción clara)</li>
          <li>M · Medible (métrica real)</li>
          <li>A · Alcanzable (cabe en tu día)</li>
          <li>R · Relevante (sentido vital)</li>
          <li>T · Tiempo límite (plazo fijo)</li>
        </ul>
        <p class="mt-2 font-semibold">Calibra el % de impacto de tu agenda</p>
      </Box>
    </div>
  </Section>
);
