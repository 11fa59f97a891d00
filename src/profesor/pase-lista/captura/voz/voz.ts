/*
 * Marks students from a text that was dictated or typed. Dictation only fills the text box.
 * Nothing is marked until the teacher presses the button, which reads the box, has
 * `marcasDictadas` work out the marks and puts them on the roll. So the teacher can correct the
 * text in between, and typing alone works just as well.
 */
import { html, render, type TemplateResult } from 'lit-html';
import { confirmar } from '../../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../../runtime/dialogos/panel';
import { mostrar, porId } from '../../../../runtime/elementos';
import { icono } from '../../../../runtime/icono';
import type { EstadoAsistencia } from '../../../../runtime/tipos/asistencia';
import type { Alumno } from '../../../comun/datos/alumnos';
import { activarClaseAbierta } from '../../clase/activacion';
import { sePuedeMarcar, state } from '../../estado';
import { acomodarAlumnos } from '../../filas/lista';
import { ponerMarca, puedeMarcar } from '../../marcas/marcar';
import { marcasDictadas } from './coincidencias';
import { prepararDictado } from './dictado';

const caja = () => porId('texto-dictado-voz', HTMLTextAreaElement);

const hallazgos = (marcas: Map<Alumno, EstadoAsistencia>) => html`
  <h3 class="mb-1 text-sm">${marcas.size} alumnos identificados con IA:</h3>
  <ul class="divide-y divide-line">
    ${[...marcas].map(
      ([{ nombre }, estado]) =>
        html`<li class="flex justify-between gap-4 py-2"><span class="min-w-0 wrap-anywhere">${nombre}</span><b>${estado}</b></li>`,
    )}
  </ul>`;

/**
 * Draws over the last answer in the same container, then shows it, since closing the panel hides
 * it.
 */
function responder(contenido: TemplateResult) {
  render(contenido, porId('resultado-voz-container'));
  mostrar(true, 'resultado-voz-container');
}

/** Marks everybody whom the text names. They are saved with the next mark by hand, or by the save button. */
function marcarNombrados() {
  if (!puedeMarcar()) return;
  const texto = caja().value.trim();
  if (!texto) return mostrarNotificacion('Dicta o ingresa texto primero', 'warning');
  const marcas = marcasDictadas(state.alumnos, texto);
  // `undefined` and an empty map differ: the first is a text whose marks can't be told apart, the
  // second a text that names nobody. Neither changes a mark.
  if (!marcas)
    return responder(
      html`<p class="tesmor-notice is-warn">${icono('warning')}No se marcó a nadie: no queda claro de quién es cada asistencia. Dila después de cada nombre: “Ximena presente, Renata falta”.</p>`,
    );
  if (marcas.size === 0)
    return mostrarNotificacion('No se encontraron coincidencias de alumnos en el texto dictado', 'info');
  // Nothing is marked before the whole text has been understood, so a refused dictation leaves no
  // half of itself behind. The list is arranged once, after the last mark.
  for (const [{ id }, estado] of marcas) ponerMarca(id, estado);
  acomodarAlumnos();
  responder(hallazgos(marcas));
  mostrarNotificacion(`${marcas.size} alumnos actualizados con IA`, 'success');
}

/** Opens the dictation. If the class takes no marks yet, offers to activate it instead. */
export async function abrirPaseDeVoz(): Promise<void> {
  if (!state.claseSeleccionada) {
    mostrarNotificacion('Selecciona una clase primero', 'warning');
    return;
  }
  if (sePuedeMarcar()) {
    prepararPanel('modal-pase-voz').abrir();
    return;
  }
  const activar = await confirmar({
    icono: 'info',
    titulo: 'Activación de clase requerida',
    texto: 'Debes activar la sesión de clase o ingresar a modo edición antes de usar el pase de lista por voz.',
    confirmar: 'Activar clase',
    cancelar: 'Cerrar',
  });
  // Doesn't go on to open the panel: the teacher asks for the dictation again once the class is
  // active.
  if (activar) await activarClaseAbierta();
}

export function prepararPaseDeVoz(): void {
  // Replaces the whole box, because each call brings the full text so far and adding it would
  // repeat the words.
  const { alternar, callar } = prepararDictado((texto) => {
    caja().value = texto;
  });
  // On closing, the microphone stops and the old result is hidden. The text stays in the box.
  prepararPanel('modal-pase-voz', () => {
    callar();
    mostrar(false, 'resultado-voz-container');
  });
  porId('btn-grabar-voz').addEventListener('click', alternar);
  porId('btn-procesar-voz-ia').addEventListener('click', marcarNombrados);
}
