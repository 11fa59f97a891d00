import { html, render } from 'lit-html';
import { mensajeDe } from '../../runtime/controles';
import { debounce } from '../../runtime/debounce';
import { campo, mostrar, porId } from '../../runtime/elementos';
import { recorrerConFlechas } from '../../runtime/flechas';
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
  /** Line under each name. */
  detalle: (persona: Persona) => unknown;
  /** Picture before each name. */
  retrato?: (persona: Persona) => unknown;
  buscar: (escrito: string) => Promise<Persona[]>;
  siNoHayNadie: string;
  alElegir: (persona: Persona) => void;
  /** Follows when somebody types again: whoever was chosen before is not meant any more. */
  alOlvidar?: () => void;
}

/**
 * Finds people by name or number while somebody types, for choosing one of them: Enter takes the only one found, the arrow
 * keys lead through several. Gives what empties box and list, for the next opening of their dialog.
 */
export function prepararBuscadorDePersonas<Persona extends { nombre: string }>({
  caja: id,
  hallados,
  detalle,
  retrato,
  buscar,
  siNoHayNadie,
  alElegir,
  alOlvidar,
}: Buscador<Persona>) {
  const caja = campo(id);
  const lugar = porId(hallados);
  const ocultar = () => mostrar(false, hallados);

  /** Text that is being looked for; empty once somebody was chosen, whose name may stand in the box then. */
  let escrito = '';
  const seBusca = (texto = escrito) => caja.value === texto && escrito === texto && texto.trim().length >= MINIMO;

  const elegir = (persona: Persona) => {
    escrito = '';
    ocultar();
    alElegir(persona);
  };
  const opcion = (persona: Persona) => html`
    <li><button type="button" class="tesmor-btn is-quiet w-full justify-start text-start" @click=${() => elegir(persona)}>
      ${retrato?.(persona)}<span class="min-w-0 wrap-anywhere"><strong class="block">${persona.nombre}</strong><span class="text-sm text-ink-2">${detalle(persona)}</span></span>
    </button></li>`;

  const lista = (personas: Persona[]) => html`
    ${personas.length > CABEN ? html`<p class="px-3 py-2 text-sm text-ink-2" role="status">Hay más de ${CABEN} coincidencias: escribe más.</p>` : ''}
    <ul>${personas.slice(0, CABEN).map(opcion)}</ul>`;

  /** Shows whom the text finds, and gives them unless another one was typed meanwhile. */
  async function hallar(): Promise<Persona[]> {
    const buscado = escrito;
    if (!seBusca()) return [];
    try {
      const personas = await buscar(buscado.trim());
      if (!seBusca(buscado)) return [];
      render(personas.length ? lista(personas) : html`<p class="p-3">${siNoHayNadie}</p>`, lugar);
      mostrar(true, hallados);
      return personas;
    } catch (error) {
      if (!seBusca(buscado)) return [];
      render(html`<p class="p-3" role="alert">${mensajeDe(error)}</p>`, lugar);
      mostrar(true, hallados);
      return [];
    }
  }

  const alPausar = debounce(hallar);
  caja.addEventListener('input', () => {
    escrito = caja.value;
    alOlvidar?.();
    if (!seBusca()) ocultar();
    alPausar();
  });
  caja.addEventListener('keydown', async (evento) => {
    if (evento.key !== 'Enter' || !seBusca()) return;
    evento.preventDefault();
    const [unico, ...otros] = await hallar();
    if (unico && !otros.length) elegir(unico);
  });
  for (const uno of [caja, lugar]) recorrerConFlechas(uno, lugar);
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Node && target !== caja && !lugar.contains(target)) ocultar();
  });

  return () => {
    caja.value = '';
    ocultar();
  };
}

/** Finds the school's students in the same way. */
export const prepararBuscadorDeAlumnos = (buscador: Omit<Buscador<Alumno>, 'buscar'> & Partial<Buscador<Alumno>>) =>
  prepararBuscadorDePersonas({ buscar: buscarAlumnos, ...buscador });
