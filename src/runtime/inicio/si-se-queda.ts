/** Runs `hacer` if a person who is leaving the page stays after all, when asked about something unsaved. */
export const siSeQueda = (hacer: () => unknown): void =>
  addEventListener('beforeunload', ({ defaultPrevented }) => defaultPrevented && setTimeout(hacer), { once: true });
