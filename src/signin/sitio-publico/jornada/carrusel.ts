import { debounce } from '../../../runtime/debounce';
import { avanzarSolo } from '../avance';
import { activar, enRueda, numeroDe, todos } from '../elegir';

const CADA_MS = 9500;
const TRAS_CAMBIAR_MS = 150;

const caben = () => (window.innerWidth <= 480 ? 1 : window.innerWidth <= 768 ? 2 : 3);

/** Shows the hours of a school day, as many at a time as there is room for. */
export function prepararJornada(): void {
  const carrusel = document.getElementById('trajectoryCarousel');
  if (!carrusel) return;
  const tarjetas = todos('#trajectoryTrack .trajectory-card');
  const puntos = todos('.trajectory-dot', carrusel);
  let primera = 0;

  function mostrar(): void {
    for (const [i, tarjeta] of tarjetas.entries()) {
      const lugar = enRueda(i - primera, tarjetas.length);
      tarjeta.style.order = String(lugar); // after the last hour comes the first one of the next day
      tarjeta.classList.toggle('visible', lugar < caben());
    }
    activar(puntos, puntos[primera]);
  }

  const { empezar } = avanzarSolo(carrusel, {
    cadaMs: CADA_MS,
    avanzar: () => {
      primera = enRueda(primera + 1, tarjetas.length);
      mostrar();
    },
  });
  for (const punto of puntos)
    punto.addEventListener('click', () => {
      primera = numeroDe(punto.dataset.index);
      mostrar();
      empezar();
    });
  window.addEventListener('resize', debounce(mostrar, TRAS_CAMBIAR_MS), { passive: true });
  mostrar();
}
