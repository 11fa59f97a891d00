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

/** A field for a day or an hour. A half typed one doesn't count yet: the last whole one stays, and comes back after. */
export const WhenField = ({ id, type, label, class: className = '', value, onWhen }: WhenFieldProps) => (
  <div class={`tesmor-field ${className}`}>
    <label for={id}>{label}</label>
    <input
      id={id}
      class="tesmor-input"
      type={type}
      required
      value={value}
      {...(type === 'date' && WHOLE_YEARS)}
      onInput={({ currentTarget }) => currentTarget.validity.valid && onWhen(currentTarget.value)}
      onBlur={({ currentTarget }) => {
        if (!currentTarget.validity.valid) currentTarget.value = value;
      }}
    />
  </div>
);
