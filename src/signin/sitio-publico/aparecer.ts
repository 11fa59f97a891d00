import { quiereMovimiento } from '../../runtime/movimiento';
import { todos } from './elegir';

const ANTES_PX = 60;

/** Lets parts below the window rise as they come into view, once. Those that are in view already stay as they are. */
export function prepararAparicion(): void {
  if (!quiereMovimiento()) return;
  const vigia = new IntersectionObserver(
    (vistas) => {
      for (const { target, isIntersecting } of vistas) {
        if (!isIntersecting) continue;
        vigia.unobserve(target);
        target.classList.add('apareciendo');
        target.classList.remove('por-aparecer');
      }
    },
    { rootMargin: `0px 0px -${ANTES_PX}px` },
  );
  for (const elemento of todos('[data-aos]')) {
    if (elemento.getBoundingClientRect().top < window.innerHeight) continue;
    elemento.classList.add('por-aparecer');
    vigia.observe(elemento);
  }
}
