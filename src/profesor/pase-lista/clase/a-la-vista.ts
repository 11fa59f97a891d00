import { porId } from '../../../runtime/elementos';

const EN_DOS_COLUMNAS = 1024;

const subir = (lugar: HTMLElement) => lugar.scrollIntoView({ behavior: 'smooth', block: 'start' });

/** Where everything stands in one column, the class comes up under the top panel. */
export function llevarALaClase(): void {
  if (innerWidth < EN_DOS_COLUMNAS) subir(porId('panel-clase'));
}

/** The students come up under the name of their class, unless the screen already shows enough of them. */
export function llevarALaLista(): void {
  const lista = porId('lista-alumnos-container');
  if (innerWidth >= EN_DOS_COLUMNAS && lista.getBoundingClientRect().top < innerHeight / 2) return;
  lista.style.scrollMarginTop = `${porId('encabezado-clase').offsetHeight}px`;
  subir(lista);
}
