import { html, nothing, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import type { Alumno } from '../../runtime/datos/alumno';
import { esAppDelTelefono } from '../../runtime/direcciones/anfitrion';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { icono } from '../../runtime/icono';
import { siSeQueda } from '../../runtime/inicio/si-se-queda';
import {
  abrioSinSuHijo,
  conocerHijos,
  direccionCon,
  elegirHijo,
  hijosGuardados,
  idDelHijo,
  retomarHijo,
} from '../comun/hijo';

const ATENUADA = ['opacity-70', 'pointer-events-none'];

function cambiarDeHijo({ target }: Event): void {
  const { value } = target as HTMLSelectElement;
  elegirHijo(value);
  document.body.classList.add(...ATENUADA);
  siSeQueda(reactivarPagina);
  location.assign(direccionCon(value));
}

/** Makes the page usable again for guardians who have not left it, or come back to it. */
export function reactivarPagina(): void {
  document.body.classList.remove(...ATENUADA);
  const lista = document.querySelector<HTMLSelectElement>('#global-student-switcher');
  if (lista) lista.value = idDelHijo();
  retomarHijo();
}

const opcion = ({ id, nombre, grado, grupo }: Alumno, elegido: string) =>
  html`<option value=${id} ?selected=${id === elegido}>${nombre} (${nombrarGrupo({ grado, grupo })})</option>`;

const selector = (hijos: Alumno[], elegido: string) => html`
  <label for="global-student-switcher" class="flex items-center gap-2">
    ${icono('family_restroom')}
    <span class="grid narrow:flex narrow:items-baseline narrow:gap-2"><span class="text-xs text-ink-2">Cambiar alumno</span><strong class="text-sm">Hijos vinculados</strong></span>
  </label>
  <select id="global-student-switcher" data-actua autocomplete="off" class="tesmor-input w-auto min-w-0 basis-80 narrow:grow" @change=${cambiarDeHijo}>
    ${elegido ? nothing : html`<option value="" selected disabled hidden>Elegir alumno</option>`}
    ${hijos.map((hijo) => opcion(hijo, elegido))}
  </select>`;

function lugarDelSelector(): HTMLElement | undefined {
  const puesto = document.getElementById('global-student-selector');
  if (puesto) return puesto;
  const encabezado = document.querySelector('main .tesmor-hero-header');
  if (!encabezado) return undefined;
  const lugar = document.createElement('div');
  lugar.id = 'global-student-selector';
  lugar.className = 'mb-4 flex flex-wrap items-center gap-x-4 gap-y-2';
  encabezado.after(lugar);
  return lugar;
}

/** Draws the choice of children. Guardians with one have nothing to choose. */
function dibujar(hijos: Alumno[]): void {
  if (hijos.length < 2) {
    document.getElementById('global-student-selector')?.remove();
    return;
  }
  const lugar = lugarDelSelector();
  if (lugar) render(selector(hijos, idDelHijo()), lugar);
}

/** Draws the children that the device knows, then the server's. A list that didn't come is asked for again. */
async function dibujarConocidos(): Promise<void> {
  dibujar(hijosGuardados());
  dibujar(await conocerHijos());
}

/** The phone app shows one school at a time, and the phone still has the other one's notices. */
const SI_ES_DE_OTRA = 'Si el aviso es de otra escuela, cierra tu sesión y entra en ella.';

/** Says why the page is about another child than the one that its link names. */
async function explicarCambio(): Promise<void> {
  if (!abrioSinSuHijo()) return;
  const [otro] = await conocerHijos();
  mostrarNotificacion('La persona que elegiste no está vinculada a tu cuenta.', 'warning', {
    texto: [otro && `Ahora ves a ${otro.nombre}.`, esAppDelTelefono() && SI_ES_DE_OTRA].filter(Boolean).join(' '),
    dura: 10_000,
    seCierra: true,
  });
}

export async function ofrecerHijos(): Promise<void> {
  void explicarCambio();
  for (const cambio of ['tesmor:tutor-hijo', 'online']) addEventListener(cambio, dibujarConocidos);
  addEventListener('focus', retomarHijo);
  await dibujarConocidos();
}
