import type { TargetedMouseEvent } from 'preact';
import { esSegundoClic } from '../../../runtime/segundo-clic';

/**
 * Handles presses of a button whose work waits for the network. Until it has ended the button says that it is busy, and
 * another press does nothing; nor does the second click of a double one.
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
