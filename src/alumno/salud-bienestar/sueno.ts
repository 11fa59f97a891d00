import { html, render } from 'lit-html';
import { botonPorId, campoPorId, porId } from '../../runtime/elementos';
import { formatearHora, minutosDelDia } from '../../runtime/formato/hora';
import { horaDeMinutos } from '../../runtime/formato/hora-escolar';
import { escucharSegmentos } from '../../runtime/segmentos';

export type Modo = 'wake' | 'sleep';

const CICLO = 90;
const PARA_DORMIRSE = 15;
const MINUTOS_DEL_DIA = 24 * 60;
const IDEAL = 5;
const CICLOS = [
  [6, 'Sueño profundo'],
  [IDEAL, '⭐ Ideal para rendir'],
  [4, 'Mínimo vital'],
  [3, 'Mínimo vital'],
] as const;

/** Gives the time to go to bed, or to get up, so many cycles from a time of day: "10:45 PM". */
export function horaDe(modo: Modo, objetivo: string, ciclos: number): string {
  const dura = ciclos * CICLO + PARA_DORMIRSE;
  const total = minutosDelDia(objetivo) + (modo === 'wake' ? MINUTOS_DEL_DIA - dura : dura);
  return formatearHora(horaDeMinutos(total % MINUTOS_DEL_DIA), { hour12: true });
}

export function prepararSueno(): void {
  let modo: Modo = 'wake';
  const objetivo = campoPorId('sb-sleep-time-input');

  const calcularHorarios = () => {
    if (!objetivo.value) return;
    render(
      CICLOS.map(
        ([ciclos, paraQue]) =>
          html`<li class="salud-hora ${ciclos === IDEAL ? 'best' : ''}"><span>${ciclos} ciclos (${(ciclos * 1.5).toFixed(1)}h)</span><strong class="num">${horaDe(modo, objetivo.value, ciclos)}</strong><span>${paraQue}</span></li>`,
      ),
      porId('sb-sleep-results-grid'),
    );
  };

  escucharSegmentos('sb-sleep-mode', (elegido) => {
    modo = elegido === 'sleep' ? 'sleep' : 'wake';
    calcularHorarios();
  });
  objetivo.addEventListener('input', calcularHorarios);
  botonPorId('btn-calc-sleep').addEventListener('click', calcularHorarios);
  calcularHorarios();
}
