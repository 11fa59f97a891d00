import type { InputHTMLAttributes } from 'preact';

interface TextFieldProps {
  label: string;
  value: string;
  type?: 'email' | 'password' | 'number';
  autocomplete?: 'name' | 'username' | 'new-password' | 'current-password';
  placeholder?: string;
  minLength?: number;
  min?: number;
  max?: number;
  onText(text: string): void;
}

export const TextField = ({ label, onText, ...input }: TextFieldProps) => (
  <label class="tesmor-field">
    <span class="label">{label}</span>
    <input
      class="tesmor-input"
      required
      {...(input as InputHTMLAttributes)}
      onInput={({ currentTarget }) => onText(currentTarget.value)}
    />
  </label>
);
