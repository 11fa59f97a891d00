import { useEffect, useState } from 'preact/hooks';
import { esperarTurno, siguienteCuadro } from '../../../runtime/inicio/documento';

/**
 * Counts frames since a part of the screen was first drawn, up to `last`. Draw in a later frame what nobody looks at
 * first: between frames the page answers to touch.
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
