interface WhenFieldProps {
  id: string;
  type: 'date' | 'time';
  label: string;
  class?: string;
  value: string;
  onWhen(value: string): void;
}

/** A day or an hour. One that is half typed has no value yet: the last whole one stays. */
export const WhenField = ({ id, type, label, class: className = '', value, onWhen }: WhenFieldProps) => (
  <div class={`tesmor-field ${className}`}>
    <label for={id}>{label}</label>
    <input
      id={id}
      class="tesmor-input"
      type={type}
      required
      value={value}
      onInput={({ currentTarget }) => currentTarget.value && onWhen(currentTarget.value)}
    />
  </div>
);
