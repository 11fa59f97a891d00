interface NewsProps {
  /** The news; nothing is shown while it is empty. */
  text: string | null;
  isGood?: boolean;
  class?: string;
  /** The closing button's text. */
  close?: string;
  onClose(): void;
}

/** Tells what has just happened, until the person closes it. */
export const News = ({ text, isGood, class: className = '', close = 'Cerrar', onClose }: NewsProps) =>
  text ? (
    <div class={`tesmor-notice ${isGood ? 'is-ok' : ''} ${className}`} role="status">
      <span class="grow">{text}</span>
      <button type="button" class="tesmor-btn is-quiet" onClick={onClose}>
        {close}
      </button>
    </div>
  ) : null;
