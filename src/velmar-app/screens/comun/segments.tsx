import type { ComponentChildren } from 'preact';

interface SegmentsProps<Choice extends string | number> {
  /** The question that the choices answer, where no legend asks it. */
  label?: string;
  choices: readonly (readonly [choice: Choice, text: ComponentChildren])[];
  chosen: Choice | undefined;
  class?: string;
  onChoose(choice: NoInfer<Choice>): void;
}

/** Offers a few choices that exclude each other. */
export function Segments<Choice extends string | number>(props: SegmentsProps<Choice>) {
  const { label, choices, chosen, class: className = '', onChoose } = props;
  const Group = label ? 'fieldset' : 'div';
  return (
    <Group class={`tesmor-segments ${className}`} aria-label={label}>
      {choices.map(([choice, text]) => (
        <button key={choice} type="button" aria-pressed={choice === chosen} onClick={() => onChoose(choice)}>
          {text}
        </button>
      ))}
    </Group>
  );
}
