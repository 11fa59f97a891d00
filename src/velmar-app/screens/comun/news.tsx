interface NewsProps {
  /** Nothing is shown where it is empty. */
  text: string | null;
  isGood?: boolean;
  class?: string;
  /** What the button says that closes it. */
  close?: string;
  onClose(): void;
}

/** What has just happened, until the person closes it. */
export const News = ({ text, isGood, class: className = '', close = 'Cerrar', onClose }: NewsProps) =>
  text ? (
    <div class={`tesmor-notice ${isGood ? 'is-ok' : ''} ${className}`} role="status">
      <span class="grow">{text}</span>
      <button type="button" class="tesmor-btn is-quiet" onClick={onClose}>
        {close}
      </button>
    </div>
  ) : null;
