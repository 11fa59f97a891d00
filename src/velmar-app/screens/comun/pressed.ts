import type { TargetedMouseEvent } from 'preact';
import { esSegundoClic } from '../../../runtime/segundo-clic';

/**
 * For a button whose work takes as long as the line does. Until that has ended it says that it is busy, and another press
 * does nothing; nor does the second click of a double one.
 */
export const whilePressed =
  (act: () => unknown) =>
  async (event: TargetedMouseEvent<HTMLElement>): Promise<void> => {
    const button = event.currentTarget;
    if (esSegundoClic(event) || button.getAttribute('aria-busy') === 'true') return;
    button.setAttribute('aria-busy', 'true');
    try {
      await act();
    } finally {
      button.removeAttribute('aria-busy');
    }
  };
