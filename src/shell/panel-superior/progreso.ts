import { siSeQueda } from '../../runtime/inicio/si-se-queda';

const llevaAOtraPagina = (href: string) => href !== '' && !href.startsWith('#') && !/^\s*javascript:/i.test(href);

/** Answers a click on a menu entry at once, while the browser still waits for the next page. */
export function triggerOptimisticNavigation(href: string): void {
  if (!llevaAOtraPagina(href) || document.querySelector('.tesmor-optimistic-progress')) return;
  const progreso = document.createElement('div');
  progreso.className = 'tesmor-optimistic-progress';
  const barra = document.createElement('div');
  barra.className = 'tesmor-optimistic-progress-bar';
  progreso.append(barra);
  document.body.append(progreso);
  siSeQueda(quitarProgreso);
}

export const quitarProgreso = () => document.querySelector('.tesmor-optimistic-progress')?.remove();
