import { avanzarSolo } from '../avance';
import { activar, enRueda, numeroDe, todos } from '../elegir';

const CADA_MS = 9500;
const DESLIZ_PX = 50;

/** Shows people's screens on the first page: one person after the other by itself, their tabs with a touch. */
export function prepararPortada(): void {
  const carrusel = document.getElementById('mockupCarousel');
  if (!carrusel) return;
  const laminas = todos('.mockup-slide', carrusel);
  const puntos = todos('.mockup-dot');
  let actual = 0;

  function mover(lugar: number): void {
    actual = enRueda(lugar, laminas.length);
    activar(laminas, laminas[actual]);
    activar(puntos, puntos[actual]);
  }

  const { empezar, detener } = avanzarSolo(carrusel, { cadaMs: CADA_MS, avanzar: () => mover(actual + 1) });
  for (const punto of puntos)
    punto.addEventListener('click', () => {
      mover(numeroDe(punto.dataset.slide));
      empezar();
    });
  for (const lamina of laminas) prepararLamina(lamina, empezar);
  prepararDesliz(carrusel, { detener, empezar, mover: (pasos) => mover(actual + pasos) });
}

/** Prepares one person's screen. Its clicks don't reach the page: there they would close the institutions' menu. */
function prepararLamina(lamina: HTMLElement, alCambiarVista: () => void): void {
  const pestanas = todos('.sidebar-item', lamina);
  const vistas = todos('.mu-view', lamina);
  for (const pestana of pestanas)
    pestana.addEventListener('click', (evento) => {
      evento.stopPropagation();
      activar(pestanas, pestana);
      activar(vistas, vistas[numeroDe(pestana.dataset.view)]);
      alCambiarVista();
    });
  for (const fila of todos('.mu-row', lamina)) {
    const marcas = todos('.mu-toggle', fila);
    for (const marca of marcas)
      marca.addEventListener('click', (evento) => {
        evento.stopPropagation();
        activar(marcas, marca);
        fila.classList.add('marcado');
      });
  }
}

interface Desliz {
  detener: () => void;
  empezar: () => void;
  mover: (pasos: number) => void;
}

function prepararDesliz(carrusel: HTMLElement, { detener, empezar, mover }: Desliz): void {
  let inicio: Touch | undefined;
  carrusel.addEventListener(
    'touchstart',
    ({ changedTouches }) => {
      detener();
      inicio = changedTouches[0];
    },
    { passive: true },
  );
  carrusel.addEventListener(
    'touchend',
    ({ changedTouches: [fin] }) => {
      if (inicio && fin) {
        const x = fin.clientX - inicio.clientX;
        const y = fin.clientY - inicio.clientY;
        if (Math.abs(x) > DESLIZ_PX && Math.abs(x) > Math.abs(y)) mover(x < 0 ? 1 : -1);
      }
      empezar();
    },
    { passive: true },
  );
}
