// A new version reloads the page. The script that does so stands apart from the app, which may be broken.

const EVENT = 'velmar:new-version';

/** Whether nobody on the page is in the middle of something. */
export const mayReload = (): boolean => dispatchEvent(new Event(EVENT, { cancelable: true }));

/** Gives what ends that. */
export function holdReloadWhile(isBusy: () => boolean): () => void {
  const answer = (event: Event) => {
    if (isBusy()) event.preventDefault();
  };
  addEventListener(EVENT, answer);
  return () => removeEventListener(EVENT, answer);
}
