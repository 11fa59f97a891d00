import type { Root } from '../../root/contract';
import { reasonOf } from './reason';

/** Changes a screen's own list, and shows it anew. Gives null where that was refused: the person is told why. */
export const attemptIn =
  ({ tell, refreshRootData }: Root, show: () => unknown) =>
  async <Result>(
    act: () => Promise<Result>,
    otherwise = 'No se pudo guardar el cambio. Inténtalo de nuevo.',
  ): Promise<Result | null> => {
    try {
      return await act();
    } catch (error) {
      tell(reasonOf(error, otherwise));
      return null;
    } finally {
      await show();
      void refreshRootData();
    }
  };
