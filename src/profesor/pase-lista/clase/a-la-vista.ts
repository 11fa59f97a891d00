import { porId } from '../../../runtime/elementos';
import { desplazarHasta } from '../../../runtime/movimiento';

const EN_DOS_COLUMNAS = '(min-width: 1024px)';
/** What the page leaves free under its top panel when it scrolls to a place. */
const MARGEN = 12;

/** With the next frame, which lays the page out in any case: to do so before it would keep the finger waiting. */
const alDibujar = (mover: (enDosColumnas: boolean) => void) => (): void => {
  requestAnimationFrame(() => mover(matchMedia(EN_DOS_COLUMNAS).matches));
};

/** Where everything stands in one column, the class comes up under the top panel. */
export const llevarALaClase = alDibujar((enDosColumnas) => {
  if (!enDosColumnas) desplazarHasta(porId('panel-clase'));
});

/** What marks them all and the students come up under the name of their class, unless the screen shows enough of them. */
export const llevarALaLista = alDibujar((enDosColumnas) => {
  const lista = porId('barra-lista');
  if (enDosColumnas && lista.getBoundingClientRect().top < innerHeight / 2) return;
  lista.style.scrollMarginTop = `${porId('encabezado-clase').offsetHeight - MARGEN}px`;
  desplazarHasta(lista);
});
