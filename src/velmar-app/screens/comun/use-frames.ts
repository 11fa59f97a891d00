import { useEffect, useState } from 'preact/hooks';
import { esperarTurno, siguienteCuadro } from '../../../runtime/inicio/documento';

/**
 * Counts the frames that a part of the screen has been there, up to the last one that matters to it. What nobody looks at
 * first comes in a later one: between them the page answers to touch.
 */
export function useFrames(last: number): number {
  const [frame, setFrame] = useState(0);
  useEffect(() => {
    if (frame < last)
      void siguienteCuadro()
        .then(esperarTurno)
        .then(() => setFrame(frame + 1));
  }, [frame, last]);
  return frame;
}
