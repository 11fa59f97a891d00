import type { Root } from '../../root/contract';

/** Changes a screen's own list, and shows it anew. Gives null where that was refused: the person is told why. */
export const attemptIn =
  ({ attempt, refreshRootData }: Root, show: () => unknown): Root['attempt'] =>
  async (subject, act, otherwise) => {
    const result = await attempt(subject, act, otherwise);
    await show();
    void refreshRootData();
    return result;
  };
