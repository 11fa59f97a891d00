/** The page is being left. Whoever is asked about something unsaved may stay after all: then `hacer` runs. */
export const siSeQueda = (hacer: () => unknown): void =>
  addEventListener('beforeunload', ({ defaultPrevented }) => defaultPrevented && setTimeout(hacer), { once: true });
