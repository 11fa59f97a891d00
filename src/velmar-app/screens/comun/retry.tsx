interface RetryProps {
  /** What didn't come, and why. Nothing is shown where there is none. */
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
