import { Fragment } from 'preact';
import { useState } from 'preact/hooks';
import { detectTaskCategory } from '../../engine/categories';
import { polishDictation } from '../../engine/dictation';
import type { Root } from '../../root/contract';
import { Icon } from '../comun/icon';
import { Arrow, Box, Section } from './section';

const STEPS = [
  ['1. Dictado libre por voz', '10 a 20 palabras habladas'],
  ['2. Poda y ortografía perfecta', 'Quita muletillas + tildes exactas'],
  ['3. Síntesis a 5-6 palabras', 'Verbo accionable y claro'],
  ['4. Área auto-detectada', 'Sin selector manual'],
] as const;

const EXAMPLE =
  'eh velmar acuerdame por favor que necesito terminar de estudiar calculo diferencial para el examen de manana sin falta';

const inWords = (category: string) => category.charAt(0) + category.slice(1).toLowerCase();

function Simulator() {
  const [text, setText] = useState(EXAMPLE);
  const { palabrasOriginales, palabrasFinales, textoPerfeccionado } = polishDictation(text, 'BUZON', 6);
  const { categoriaDetectada, palabrasClaveDetectadas } = detectTaskCategory(text, 'PERSONAL');
  return (
    <div class="space-y-4">
      <label class="tesmor-field">
        Simulador interactivo en tiempo real: escribe o pega un dictado largo sin acentos
        <input
          type="text"
          class="tesmor-input"
          value={text}
          onInput={({ currentTarget }) => setText(currentTarget.value)}
        />
      </label>
      <div class="grid gap-4 sm:grid-cols-2" aria-live="polite">
        <Box title={`Redacción embellecida (${palabrasOriginales} → ${palabrasFinales} palabras)`}>
          <p class="text-base wrap-anywhere text-ink">{textoPerfeccionado || 'Escribe una frase para probar'}</p>
        </Box>
        <Box title="Clasificación automática por palabras clave">
          <p class="text-base text-ink">Área: {inWords(categoriaDetectada)}</p>
          {palabrasClaveDetectadas.length > 0 && <p>Claves: {palabrasClaveDetectadas.join(', ')}</p>}
        </Box>
      </div>
    </div>
  );
}

export const Dictation = ({ root }: { root: Root }) => (
  <Section
    title="Tubería de dictado inteligente (5-6 palabras) y auto-clasificación cero fricción"
    lead="Habla como hablas siempre. Velmar quita las muletillas, pone los acentos, resume y reconoce el área."
    actions={
      <button type="button" class="tesmor-btn is-primary" onClick={() => root.showView('buzon')}>
        <Icon name="mic" />
        Ir al Buzón Nube por voz
      </button>
    }
  >
    <div class="grid items-center gap-2 lg:grid-cols-[1fr_auto_1fr_auto_1fr_auto_1fr]">
      {STEPS.map(([title, text], index) => (
        <Fragment key={title}>
          {index > 0 && <Arrow />}
          <Box title={title}>{text}</Box>
        </Fragment>
      ))}
    </div>
    <Simulator />
  </Section>
);
