import { hayDialogo } from '../../../runtime/dialogos/abierto';
import { porId } from '../../../runtime/elementos';
import { desplazarHasta } from '../../../runtime/movimiento';

const EN_DOS_COLUMNAS = '(min-width: 1024px)';
/** The room that the page leaves under its top panel when it scrolls to a place. */
const MARGEN = 12;

/** Has `mover` run with the next frame, which lays the page out in any case. Before it, whoever presses would wait for that. */
const alDibujar = (mover: (enDosColumnas: boolean) => void) => (): void => {
  requestAnimationFrame(() => mover(matchMedia(EN_DOS_COLUMNAS).matches));
};

/** Scrolls to the open class, where the page has one column. */
export const llevarALaClase = alDibujar((enDosColumnas) => {
  if (!enDosColumnas) desplazarHasta(porId('panel-clase'));
});

/** Puts the keyboard before the first student's marks: a key that is still held down marks nobody. */
function enfocarPrimero(): void {
  const marcas = document.querySelector<HTMLElement>('.alumno-row:not([hidden]) .tesmor-marks');
  if (!marcas || hayDialogo()) return;
  marcas.tabIndex = -1;
  marcas.focus({ preventScroll: true });
}

/** Goes to the students. It scrolls there unless a page with two columns shows enough of them. */
export const llevarALaLista = alDibujar((enDosColumnas) => {
  enfocarPrimero();
  const lista = porId('barra-lista');
  if (enDosColumnas && lista.getBoundingClientRect().top < innerHeight / 2) return;
  lista.style.scrollMarginTop = `${porId('encabezado-clase').offsetHeight - MARGEN}px`;
  desplazarHasta(lista);
});
