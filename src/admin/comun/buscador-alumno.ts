import { html, render } from 'lit-html';
import { mensajeDe } from '../../runtime/controles';
import { debounce } from '../../runtime/debounce';
import { campo, mostrar, porId } from '../../runtime/elementos';
import { type Alumno, buscarAlumnos } from './datos/alumnos';

const MINIMO = 2;

interface Buscador {
  /** The ids of the search box, and of the place under it that shows whom it finds. */
  caja: string;
  hallados: string;
  /** What stands under a student's name. */
  detalle: (alumno: Alumno) => string;
  buscar?: (escrito: string) => Promise<Alumno[]>;
  siNoHayNadie: string;
  alElegir: (alumno: Alumno) => void;
  /** Somebody else is being looked for: whoever was chosen before is not meant any more. */
  alOlvidar?: () => void;
}

/**
 * Finds a student by name or control number while the person types, for choosing one of them; Enter takes the only one
 * found. Gives what empties box and list, for the next opening of their dialog.
 */
export function prepararBuscadorDeAlumnos({
  caja: id,
  hallados,
  detalle,
  buscar = buscarAlumnos,
  siNoHayNadie,
  alElegir,
  alOlvidar,
}: Buscador) {
  const caja = campo(id);
  const lugar = porId(hallados);
  const ocultar = () => mostrar(false, hallados);

  const elegir = (alumno: Alumno) => {
    ocultar();
    alElegir(alumno);
  };
  const opcion = (alumno: Alumno) => html`
    <li><button type="button" class="tesmor-btn is-quiet w-full justify-start text-start" @click=${() => elegir(alumno)}>
      <span class="min-w-0 wrap-anywhere"><strong class="block">${alumno.nombre}</strong><span class="text-sm text-ink-2">${detalle(alumno)}</span></span>
    </button></li>`;

  /** What the person typed last. Who was chosen meanwhile stands in the box instead, and is not looked for. */
  let escrito = '';
  const seBusca = () => caja.value === escrito && escrito.trim().length >= MINIMO;

  /** Shows whom the text finds, and gives them unless another one was typed meanwhile. */
  async function hallar(): Promise<Alumno[]> {
    const buscado = escrito;
    if (!seBusca()) return [];
    try {
      const alumnos = await buscar(buscado.trim());
      if (caja.value !== buscado) return [];
      render(alumnos.length ? html`<ul>${alumnos.map(opcion)}</ul>` : html`<p class="p-3">${siNoHayNadie}</p>`, lugar);
      mostrar(true, hallados);
      return alumnos;
    } catch (error) {
      if (caja.value !== buscado) return [];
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
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Node && target !== caja && !lugar.contains(target)) ocultar();
  });

  return () => {
    caja.value = '';
    ocultar();
  };
}
