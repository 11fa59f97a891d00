import { quiereMovimiento } from '../../../runtime/movimiento';
import { todos } from '../elegir';

const DURACION_MS = 2200;

/** Lets every figure count up to the number in its text. */
export function contarCifras(figuras: HTMLElement[]): void {
  const metas = figuras.map((figura) => {
    const texto = figura.textContent ?? '';
    const signos = ['+', '%'].filter((signo) => texto.includes(signo)).join('');
    return { figura, texto, signos, valor: Number(texto.replace(/\D/g, '')) };
  });
  const inicio = performance.now();
  const contar = (ahora: number) => {
    const parte = Math.min(Math.max(ahora - inicio, 0) / DURACION_MS, 1);
    for (const { figura, texto, signos, valor } of metas)
      figura.textContent = parte === 1 ? texto : Math.floor(valor * (1 - (1 - parte) ** 4)) + signos;
    if (parte < 1) requestAnimationFrame(contar);
  };
  requestAnimationFrame(contar);
}

/** Starts the figures when they first come into view. */
export function prepararCifras(): void {
  const fila = document.querySelector('.stats-row');
  if (!fila || !quiereMovimiento()) return;
  const vigia = new IntersectionObserver(([vista]) => {
    if (!vista?.isIntersecting) return;
    vigia.disconnect();
    contarCifras(todos('.stat-number'));
  });
  vigia.observe(fila);
}
