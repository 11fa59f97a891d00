// Asks the page whether a new version may reload it. The script that does so stands apart: the app may be broken.

const EVENT = 'velmar:new-version';

/** Tells whether nobody on the page is in the middle of something. */
export const mayReload = (): boolean => dispatchEvent(new Event(EVENT, { cancelable: true }));

/** Keeps a new version from reloading the page while `isBusy`. Gives what ends that. */
export function holdReloadWhile(isBusy: () => boolean): () => void {
  const answer = (event: Event) => {
    if (isBusy()) event.preventDefault();
  };
  addEventListener(EVENT, answer);
  return () => removeEventListener(EVENT, answer);
}
