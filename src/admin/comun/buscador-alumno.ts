import { html, nothing, render, type TemplateResult } from 'lit-html';
import { fallo, salidaAparte } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { debounce } from '../../runtime/debounce';
import { campoPorId, estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { recorrerConFlechas } from '../../runtime/flechas';
import { normalizarTextoBusqueda } from '../../runtime/formato/busqueda';
import { esCurp } from '../../runtime/formato/curp';
import { aplazarEnvio } from '../../runtime/formulario/formulario';
import { mostrarMotivo } from '../../runtime/formulario/motivo';
import { porPartes } from '../../runtime/listas/por-partes';
import { type Alumno, buscarAlumnos } from './datos/alumnos';

const MINIMO = 2;

/** Longest list of people that is shown: typing more letters is quicker than reading on. */
const CABEN = 10;

/** Reason for which a form isn't sent: somebody was looked for, and nobody chosen. */
export const SIN_ELEGIR = 'Elige a quién';

interface Buscador<Persona> {
  /** The ids of the search box, and of the place under it that shows whom it finds. */
  caja: string;
  hallados: string;
  /** Number under which the school knows somebody. Typed whole, it means that person and nobody else. */
  clave: (persona: Persona) => string;
  /** Line under each name. */
  detalle: (persona: Persona) => unknown;
  /** Picture before each name. */
  retrato?: (persona: Persona) => unknown;
  buscar: (escrito: string) => Promise<Persona[]>;
  siNoHayNadie: string;
  alElegir: (persona: Persona) => void;
  /** Gives the focus to what comes next, unless the person has gone on by then. */
  seguir?: () => void;
  /** Follows when somebody types again: whoever was chosen before is not meant any more. */
  alOlvidar?: () => void;
}

/**
 * An autocomplete for people, by name or number, to choose one of them: Enter takes the only one found, the arrow keys
 * lead through several. Who types a whole number and goes on has chosen, too; the form waits until that is known.
 */
export function prepararBuscadorDePersonas<Persona extends { nombre: string }>({
  caja: id,
  hallados,
  clave,
  detalle,
  retrato,
  buscar,
  siNoHayNadie,
  alElegir,
  seguir,
  alOlvidar,
}: Buscador<Persona>) {
  const caja = campoPorId(id);
  const lugar = porId(hallados);
  const ocultar = () => mostrar(false, hallados);

  /** Text that is being looked for; empty once somebody was chosen, whose name may stand in the box then. */
  let escrito = '';
  const seEscribe = (texto = escrito) => caja.value === texto && escrito === texto && texto.trim() !== '';
  const seBusca = (texto = escrito) => seEscribe(texto) && texto.trim().length >= MINIMO;

  /**
   * Whom that text finds. The server is asked once, whatever wants to know: a pause, Enter, the next field, the form.
   */
  let respuesta: Promise<Persona[]> | undefined;

  /** Set while the person is in another field, which nothing may cover or take the focus from. */
  let seFue = false;
  /** Set by Escape: an answer that is still awaited opens the list no more. */
  let seCerro = false;

  const elegir = (persona: Persona) => {
    escrito = '';
    ocultar();
    mostrarMotivo(caja, '');
    alElegir(persona);
    if (!seFue) seguir?.();
  };
  const opcion = (persona: Persona) => html`
    <li><button type="button" tabindex="-1" class="tesmor-btn is-quiet w-full justify-start text-start" @click=${() => elegir(persona)}>
      ${retrato?.(persona)}<span class="min-w-0 wrap-anywhere"><strong class="block">${persona.nombre}</strong><span class="text-sm text-ink-2">${detalle(persona)}</span></span>
    </button></li>`;

  const lista = (personas: Persona[]) => html`
    ${personas.length > CABEN ? html`<p class="px-3 py-2 text-sm text-ink-2" role="status">Hay más de ${CABEN} coincidencias: escribe más.</p>` : ''}
    <ul>${porPartes(personas.slice(0, CABEN), clave, opcion)}</ul>`;

  const ensenar = (contenido: TemplateResult) => {
    if (!estaAbierto(hallados)) render(nothing, lugar); // of what nobody saw no row has moved
    render(contenido, lugar);
    mostrar(!seFue && !seCerro, hallados);
  };

  /** Shows whom the text finds, and gives them unless another one was typed meanwhile. */
  async function hallar(): Promise<Persona[]> {
    const buscado = escrito;
    if (!seBusca()) {
      if (seEscribe()) ensenar(html`<p class="p-3">Escribe al menos ${MINIMO} letras o cifras.</p>`);
      return [];
    }
    respuesta ??= buscar(buscado.trim());
    try {
      const personas = await respuesta;
      if (!seBusca(buscado)) return [];
      ensenar(personas.length ? lista(personas) : html`<p class="p-3">${siNoHayNadie}</p>`);
      return personas;
    } catch (error) {
      if (!seBusca(buscado)) return [];
      respuesta = undefined;
      ensenar(fallo(mensajeDe(error), undefined, salidaAparte(error)));
      return [];
    }
  }

  /** Ends the search: chooses whose whole number was typed, if it was one. With `basta` the only one found will do. */
  async function terminar(basta = false): Promise<void> {
    const personas = await hallar();
    if (!seBusca()) return; // chosen meanwhile
    const numero = normalizarTextoBusqueda(escrito);
    const suyos = personas.filter((persona) => normalizarTextoBusqueda(clave(persona)) === numero);
    const [unico, ...otros] = suyos.length || !(basta || esCurp(escrito)) ? suyos : personas;
    if (unico && !otros.length) elegir(unico);
  }

  const alPausar = debounce(hallar);
  caja.addEventListener('input', () => {
    escrito = caja.value;
    respuesta = undefined;
    seFue = false;
    seCerro = false;
    alOlvidar?.();
    if (!seBusca()) ocultar();
    alPausar();
  });
  caja.addEventListener('keydown', (evento) => {
    if (evento.key !== 'Enter' || !seBusca()) return;
    evento.preventDefault();
    void terminar(true);
  });
  for (const llegada of ['focus', 'click'])
    caja.addEventListener(llegada, () => {
      seFue = false;
      seCerro = false;
      void hallar();
    });
  for (const uno of [caja, lugar]) {
    recorrerConFlechas(uno, lugar);
    uno.addEventListener('keydown', (evento) => {
      if (evento.key !== 'Escape' || !estaAbierto(hallados)) return;
      evento.preventDefault(); // it would close the dialog, and empty the box
      caja.focus();
      seCerro = true;
      ocultar();
    });
    uno.addEventListener('focusout', ({ relatedTarget: destino }) => {
      // The box keeps the focus when it is the window that is left.
      if (destino === caja || lugar.contains(destino as Node | null) || document.activeElement === caja) return;
      seFue = true;
      ocultar();
      void terminar();
    });
  }
  lugar.tabIndex = -1; // the Tab key leads to the next field, and not into a list that scrolls
  lugar.addEventListener('mousedown', (evento) => evento.preventDefault()); // the press would leave the box
  if (caja.form) aplazarEnvio(caja.form, () => (seBusca() ? terminar() : undefined));

  return {
    terminar,
    /** Empties box and list, for the next opening of their dialog. */
    vaciar() {
      caja.value = '';
      mostrarMotivo(caja, '');
      ocultar();
    },
  };
}

/** Finds the school's students in the same way. */
export const prepararBuscadorDeAlumnos = (
  buscador: Omit<Buscador<Alumno>, 'buscar' | 'clave'> & Partial<Buscador<Alumno>>,
) => prepararBuscadorDePersonas({ buscar: buscarAlumnos, clave: ({ control, id }) => control || id, ...buscador });
