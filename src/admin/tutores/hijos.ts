// The children on a guardian's form. Those of a new account wait for its save; those of an older one change at once.
import { html, render } from 'lit-html';
import { decirError } from '../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera, conMotivo, mensajeDe } from '../../runtime/controles';
import { botonPorId, campoPorId, mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import type { Alumno } from '../comun/datos/alumnos';
import { type Hijo, type Tutor, vincularAlumno } from '../comun/datos/tutores';
import { desvincular } from './desvincular';
import { prepararEleccion } from './eleccion';

const PANEL = 'panel-agregar-alumno-modal';

const renglon = (hijo: Hijo, alQuitar: () => unknown) => html`
  <li class="flex items-center gap-x-3 py-2">
    <span class="min-w-0 grow wrap-anywhere"><strong class="block">${hijo.nombre || hijo.id}</strong><span class="text-sm text-ink-2">${hijo.id}</span></span>
    ${hijo.principal ? html`<span class="text-sm" title="Contacto principal">★ Principal</span>` : ''}
    ${insignia(hijo.parentesco)}
    <button type="button" class="tesmor-btn is-quiet is-icon" title="Quitar" aria-label="Quitar a ${hijo.nombre || hijo.id}" @click=${alQuitar}>${icono('close')}</button>
  </li>`;

const avisar = (texto: string) => void abrirDialogo({ icono: 'warning', titulo: 'Atencion', texto });

export function prepararHijos(alCambiar: () => unknown) {
  let tutor: Tutor | undefined;
  let hijos: Hijo[] = [];
  /** Whether the form is still that guardian's. If not, an answer for him changes nothing here. */
  const sigueAbierto = (aquel: Tutor | undefined) => tutor === aquel;

  function ponerHijos(nuevos: Hijo[]): void {
    hijos = nuevos;
    render(
      hijos.length
        ? html`<ul class="divide-y divide-line">${hijos.map((hijo) => renglon(hijo, () => quitar(hijo)))}</ul>`
        : html`<p class="text-ink-2">Sin alumnos vinculados aun</p>`,
      porId('lista-alumnos-form-tutor'),
    );
  }

  async function quitar(hijo: Hijo): Promise<void> {
    const suyo = tutor;
    if (suyo && !(await desvincular(suyo, hijo))) return;
    if (suyo) void alCambiar();
    if (sigueAbierto(suyo)) ponerHijos(hijos.filter(({ id }) => id !== hijo.id));
  }

  const eleccion = prepararEleccion({
    id: 'nuevo-hijo',
    detalle: ({ id, control }) => [id, control].filter(Boolean).join(' · '),
    sigue: 'nuevo-hijo-parentesco',
  });

  function abrirPanel(abierto: boolean) {
    eleccion.elegir();
    porId('nuevo-hijo-parentesco', HTMLSelectElement).value = 'Tutor';
    campoPorId('nuevo-hijo-principal').checked = false;
    mostrar(abierto, PANEL);
    if (abierto) campoPorId('nuevo-hijo-buscar').focus();
  }

  const yaEsta = (alumno: Alumno) => hijos.some(({ id }) => id === alumno.id);

  async function vincular(alumno: Alumno): Promise<void> {
    const suyo = tutor;
    const hijo: Hijo = {
      id: alumno.id,
      nombre: alumno.nombre,
      control: alumno.control,
      grado: '',
      grupo: '',
      turno: '',
      parentesco: porId('nuevo-hijo-parentesco', HTMLSelectElement).value || 'Tutor',
      principal: campoPorId('nuevo-hijo-principal').checked,
    };
    if (suyo) {
      try {
        await vincularAlumno(suyo.id, hijo);
      } catch (error) {
        throw conMotivo('No se pudo vincular', error);
      }
      mostrarNotificacion('Alumno vinculado', 'success');
      void alCambiar();
    }
    if (!sigueAbierto(suyo)) return;
    ponerHijos([...hijos, hijo]);
    if (eleccion.elegido() === alumno) abrirPanel(false);
  }

  async function agregar(): Promise<void> {
    await eleccion.terminar();
    const alumno = eleccion.elegido();
    if (!alumno) return eleccion.reclamar();
    if (yaEsta(alumno)) return avisar('Este alumno ya esta en la lista de vinculados');
    try {
      await vincular(alumno);
    } catch (error) {
      await decirError(mensajeDe(error));
    }
  }

  let agregando: Promise<void> | undefined;

  /** Adds whoever is chosen when the guardian is saved, although nobody has pressed "Agregar". */
  async function agregarElegido(): Promise<void> {
    await agregando;
    const alumno = eleccion.elegido();
    if (alumno && !yaEsta(alumno)) await vincular(alumno);
  }

  botonPorId('btn-abrir-seccion-vincular').addEventListener('click', () => abrirPanel(true));
  botonPorId('btn-cancelar-panel-vincular').addEventListener('click', () => abrirPanel(false));
  const confirmar = botonPorId('btn-confirmar-agregar-alumno');
  confirmar.addEventListener('click', () =>
    conEspera(confirmar, 'Agregando...', () => {
      agregando = agregar();
      return agregando;
    }),
  );
  campoPorId('nuevo-hijo-buscar').addEventListener('keydown', (evento) => {
    if (evento.key === 'Enter') evento.preventDefault();
  });

  return {
    agregarElegido,
    enLista: () => hijos,
    /** Shows the children of the guardian whose form opens. */
    mostrar(nuevo: Tutor | undefined) {
      tutor = nuevo;
      ponerHijos(nuevo?.hijos ?? []);
      abrirPanel(false);
    },
  };
}
