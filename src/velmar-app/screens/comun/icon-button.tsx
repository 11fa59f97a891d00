import type { TargetedMouseEvent } from 'preact';
import type { Icono } from '../../../estilos/iconos';
import { Icon } from './icon';

interface IconButtonProps {
  icon: Icono;
  /** What the button does: nothing else says so. */
  label: string;
  /** The record that it does this to, where a list has such a button for each. */
  of?: string;
  class?: string;
  isBusy?: boolean;
  onClick(event: TargetedMouseEvent<HTMLButtonElement>): void;
}

export const IconButton = ({ icon, label, of, class: className = '', isBusy, onClick }: IconButtonProps) => (
  <button
    type="button"
    class={`tesmor-btn is-quiet is-icon ${className}`}
    title={label}
    aria-label={of ? `${label}: ${of}` : label}
    aria-busy={isBusy}
    onClick={onClick}
  >
    <Icon name={icon} />
  </button>
);
