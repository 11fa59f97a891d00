import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { siguienteCuadro } from '../../../runtime/inicio/documento';

/** What nobody looks at first is drawn after the rest: between the two the page answers to touch. */
export function NextFrame({ children }: { children: ComponentChildren }) {
  const [isTurn, setTurn] = useState(false);
  useEffect(() => void siguienteCuadro().then(() => setTurn(true)), []);
  return isTurn && children;
}
