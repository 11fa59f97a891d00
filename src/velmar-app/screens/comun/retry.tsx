interface RetryProps {
  /** What didn't come, and why; nothing is shown without it. */
  reason: string | null | undefined;
  onRetry(): void;
}

export const Retry = ({ reason, onRetry }: RetryProps) =>
  reason ? (
    <div class="tesmor-notice is-warn" role="status">
      <span class="grow">{reason}</span>
      <button type="button" class="tesmor-btn" onClick={onRetry}>
        Reintentar
      </button>
    </div>
  ) : null;
