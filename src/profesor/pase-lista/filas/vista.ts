import { conModulo } from '../../../runtime/con-modulo';
import { campoPorId, mostrar, porId } from '../../../runtime/elementos';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal } from '../../../runtime/sesion/local';
import { cambiar, state } from '../estado';
import { herramientasTraidas, traerHerramientas } from '../herramientas/traer';
import { filtrarAlumnos } from './busqueda';

const volverConElMapa = conModulo(traerHerramientas, () => mostrarVista());

/** Draws the chosen view. Without students the list shows in either: it says why. */
export function mostrarVista(): void {
  const enMapa = state.vistaActual === 'mapa';
  for (const una of ['lista', 'mapa']) porId(`btn-vista-${una}`).ariaPressed = String(una === state.vistaActual);
  mostrar(enMapa, 'mapa-aula-container');
  mostrar(!enMapa || state.alumnos.length === 0, 'lista-alumnos-container');
  porId('lista-alumnos-container').classList.toggle('modo-compacto', state.modoCompacto);
  campoPorId('btn-modo').checked = state.modoCompacto;
  if (enMapa) {
    const mapa = herramientasTraidas();
    if (!mapa) return void volverConElMapa();
    mapa.renderizarMapaAula();
  }
  filtrarAlumnos();
}

export function cambiarVistaPaseLista(vista: typeof state.vistaActual): void {
  cambiar().vistaActual = vista;
}

export function alternarModoCompacto(): void {
  cambiar().modoCompacto = !state.modoCompacto;
  guardarLocal(CLAVE.modoCompacto, String(state.modoCompacto));
}
