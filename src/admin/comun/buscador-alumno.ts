import { html, render } from 'lit-html';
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
}

/**
 * Finds a student by name or control number while the person types, for choosing one of them. Gives what empties box and
 * list, for the next opening of their dialog.
 */
export function prepararBuscadorDeAlumnos({
  caja: id,
  hallados,
  detalle,
  buscar = buscarAlumnos,
  siNoHayNadie,
  alElegir,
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
  const alPausar = debounce(async () => {
    const buscado = escrito;
    if (caja.value !== buscado || buscado.trim().length < MINIMO) return;
    try {
      const alumnos = await buscar(buscado.trim());
      if (caja.value !== buscado) return;
      render(alumnos.length ? html`<ul>${alumnos.map(opcion)}</ul>` : html`<p class="p-3">${siNoHayNadie}</p>`, lugar);
      mostrar(true, hallados);
    } catch (error) {
      console.warn('[Tesmor] Alumnos sin buscar:', error);
    }
  });

  caja.addEventListener('input', () => {
    escrito = caja.value;
    if (caja.value.trim().length < MINIMO) ocultar();
    alPausar();
  });
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Node && target !== caja && !lugar.contains(target)) ocultar();
  });

  return () => {
    caja.value = '';
    ocultar();
  };
}
