import { esSegundoClic } from '../../../runtime/segundo-clic';

/** For a button that says the opposite once it is pressed: the second click of a double one takes nothing back. */
export const onFirstPress =
  (act: () => unknown) =>
  (event: UIEvent): void => {
    if (!esSegundoClic(event)) act();
  };
