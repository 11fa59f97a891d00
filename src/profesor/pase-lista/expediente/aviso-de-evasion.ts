import { html, render } from 'lit-html';
import { escribir, mostrar, porId } from '../../../runtime/elementos';

/** Shows how many students have entered the school but are not in this class. */
export function mostrarEvasiones(cuantas: number) {
  escribir('radar-evasion-count', cuantas);
  render(
    html`<span class="@max-[1150px]/avisos:sr-only">Se han detectado </span><span class="@min-[1150px]/avisos:hidden" aria-hidden="true">Evasión: </span><b>${cuantas}</b><span class="@max-[1150px]/avisos:sr-only"> alumno(s) que ingresaron al plantel pero no están en el aula.</span>`,
    porId('banner-radar-evasion-texto'),
  );
  mostrar(cuantas > 0, 'btn-ver-radar-evasion', 'banner-radar-evasion');
}
