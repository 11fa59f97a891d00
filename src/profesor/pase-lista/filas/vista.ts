import { conModulo } from '../../../runtime/con-modulo';
import { campoPorId, mostrar, porId } from '../../../runtime/elementos';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../../runtime/sesion/local';
import { state } from '../estado';
import { herramientasTraidas, traerHerramientas } from '../herramientas/traer';
import { filtrarAlumnos } from './busqueda';

const volverConElMapa = conModulo(traerHerramientas, () => mostrarVista());

/** Draws the chosen view. Without students the list shows in either: it says why. */
export function mostrarVista(): void {
  const enMapa = state.vistaActual === 'mapa';
  mostrar(enMapa, 'mapa-aula-container');
  mostrar(!enMapa || state.alumnos.length === 0, 'lista-alumnos-container');
  if (enMapa) {
    const mapa = herramientasTraidas();
    if (!mapa) return void volverConElMapa();
    mapa.renderizarMapaAula();
  }
  filtrarAlumnos();
}

export function cambiarVistaPaseLista(vista: typeof state.vistaActual): void {
  state.vistaActual = vista;
  for (const una of ['lista', 'mapa']) porId(`btn-vista-${una}`).ariaPressed = String(una === vista);
  mostrarVista();
}

function ponerModoCompacto(compacto: boolean) {
  state.modoCompacto = compacto;
  porId('lista-alumnos-container').classList.toggle('modo-compacto', compacto);
  campoPorId('btn-modo').checked = compacto;
}

export const recordarModoCompacto = (): void => ponerModoCompacto(leerLocal(CLAVE.modoCompacto) === 'true');

export function alternarModoCompacto(): void {
  ponerModoCompacto(!state.modoCompacto);
  guardarLocal(CLAVE.modoCompacto, String(state.modoCompacto));
}
