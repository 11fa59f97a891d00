import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { siguienteCuadro } from '../../../runtime/inicio/documento';

/** What stands below the rest is drawn after it: between the two the page answers to touch. */
export function NextFrame({ children }: { children: ComponentChildren }) {
  const [isTurn, setTurn] = useState(false);
  useEffect(() => void siguienteCuadro().then(() => setTurn(true)), []);
  return isTurn && children;
}
