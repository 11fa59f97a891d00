import { desplazarHasta } from '../../../runtime/movimiento';
import { todos } from '../elegir';
import { cerrarAlSalir } from './cerrar-al-salir';

const DESPUES_PX = 50;

/** Sets the bar off from the page as soon as somebody scrolls. */
export function prepararBarra(): void {
  const barra = document.getElementById('navbar');
  if (!barra) return;
  let desplazada = false;
  const revisar = () => {
    if (window.scrollY > DESPUES_PX === desplazada) return;
    desplazada = !desplazada;
    barra.classList.toggle('scrolled', desplazada);
  };
  window.addEventListener('scroll', revisar, { passive: true });
  revisar();
}

/** Prepares the phone's list of links. It closes with the choice, which it would hide otherwise. */
export function prepararMenu(): void {
  const boton = document.querySelector<HTMLElement>('.hamburger');
  const lista = document.querySelector('.nav-links');
  if (!boton || !lista) return;
  const abrir = (abierto: boolean) => {
    lista.classList.toggle('active', abierto);
    boton.setAttribute('aria-expanded', String(abierto));
  };
  boton.addEventListener('click', () => abrir(!lista.classList.contains('active')));
  lista.addEventListener('click', () => abrir(false));
  cerrarAlSalir(boton, lista, () => abrir(false));
}

export function prepararEnlaces(): void {
  for (const enlace of todos('a[href^="#"]'))
    enlace.addEventListener('click', (evento) => {
      evento.preventDefault();
      const lugar = document.getElementById(enlace.getAttribute('href')?.slice(1) ?? '');
      if (!lugar) return;
      desplazarHasta(lugar);
      lugar.tabIndex = -1; // the keyboard goes on from there
      lugar.focus({ preventScroll: true });
    });
}
