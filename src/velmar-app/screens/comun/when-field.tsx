import { useRef } from 'preact/hooks';
import { mostrarMotivo } from '../../../runtime/formulario/motivo';
import { useChange } from './use-change';

interface WhenFieldProps {
  id: string;
  type: 'date' | 'time';
  label: string;
  class?: string;
  value: string;
  onWhen(value: string): void;
}

/** Limits of a day: while somebody types 2026 the browser gives the years 2, 20 and 202. */
const WHOLE_YEARS = { min: '1000-01-01', max: '9999-12-31' };

/**
 * A field for a day or an hour. A half typed one doesn't count yet, and stays as it is whatever is drawn meanwhile; one
 * that was emptied is filled in again. `areWhole` says what is missing.
 */
export function WhenField({ id, type, label, class: className = '', value, onWhen }: WhenFieldProps) {
  const field = useRef<HTMLInputElement>(null);
  const line = useRef<HTMLParagraphElement>(null);
  useChange([value], () => {
    if (!field.current || field.current.value === value) return;
    field.current.value = value;
    mostrarMotivo(field.current, '');
  });
  return (
    <div class={`tesmor-field ${className}`}>
      <label for={id}>{label}</label>
      <input
        ref={field}
        id={id}
        class="tesmor-input"
        type={type}
        required
        aria-describedby={`${id}-error`}
        {...(type === 'date' && WHOLE_YEARS)}
        onInput={({ currentTarget }) => {
          mostrarMotivo(currentTarget, '');
          if (currentTarget.validity.valid) onWhen(currentTarget.value);
        }}
        onBlur={({ currentTarget }) => {
          if (!currentTarget.value && !currentTarget.validity.badInput) currentTarget.value = value;
        }}
        onInvalid={(event) => {
          event.preventDefault();
          mostrarMotivo(event.currentTarget);
          event.currentTarget.focus();
          line.current?.scrollIntoView({ block: 'nearest' });
        }}
      />
      <p ref={line} id={`${id}-error`} class="error" />
    </div>
  );
}

/** Tells whether a form's days and hours are whole. The first that isn't gets the focus, and says why. */
export const areWhole = (form: HTMLFormElement): boolean =>
  [...form.querySelectorAll<HTMLInputElement>('[type="date"], [type="time"]')].every((field) => field.checkValidity());
