import { avanzarSolo } from '../avance';
import { activar, enRueda, numeroDe, todos } from '../elegir';
import { prepararVideos } from './videos';

const CADA_MS = 11_000;

/** Prepares the bar that fills while a slide stands. */
function prepararBarra() {
  const barra = document.getElementById('sliderProgress');
  let cuadro = 0;
  const llenar = (hasta: number, ms: number) => {
    if (barra) Object.assign(barra.style, { transition: `transform ${ms}ms linear`, transform: `scaleX(${hasta})` });
  };
  return (corre: boolean): void => {
    cancelAnimationFrame(cuadro);
    llenar(0, 0);
    if (!corre) return;
    // The next frame but one: if the empty bar hadn't been drawn, it would not fill from zero.
    cuadro = requestAnimationFrame(() => {
      cuadro = requestAnimationFrame(() => llenar(1, CADA_MS));
    });
  };
}

export function prepararBeneficios(): void {
  const carrusel = document.querySelector<HTMLElement>('.benefits-slider');
  if (!carrusel) return;
  const laminas = todos('.slide', carrusel);
  const puntos = todos('.dot', carrusel);
  const { reproducir, pausar } = prepararVideos(carrusel);
  let actual = 0;

  const avance = avanzarSolo(carrusel, {
    cadaMs: CADA_MS,
    avanzar: () => mover(actual + 1),
    alCorrer: prepararBarra(),
    alVerse: (seVe) => (seVe ? reproducir(laminas[actual]) : pausar()),
  });

  function mover(lugar: number): void {
    const siguiente = enRueda(lugar, laminas.length);
    if (siguiente === actual) return;
    laminas[actual]?.classList.add('prev');
    laminas[siguiente]?.classList.remove('prev');
    activar(laminas, laminas[siguiente]);
    activar(puntos, puntos[siguiente]);
    actual = siguiente;
    avance.empezar();
    reproducir(laminas[actual]);
  }

  for (const punto of puntos) punto.addEventListener('click', () => mover(numeroDe(punto.dataset.slide)));
  document.getElementById('sliderPrev')?.addEventListener('click', () => mover(actual - 1));
  document.getElementById('sliderNext')?.addEventListener('click', () => mover(actual + 1));
}
