import { porId } from '../../../runtime/elementos';
import { mostrarMotivo } from '../../../runtime/formulario/motivo';

/** Days on which there can be school, as forms offer them. */
export const DIAS = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado'] as const;

export type Dia = (typeof DIAS)[number];

/** Gives the days of a week with these classes: Sunday is one only where somebody teaches then. */
export const diasDe = (clases: readonly { dia: string }[]): readonly string[] =>
  clases.some(({ dia }) => dia === 'Domingo') ? [...DIAS, 'Domingo'] : DIAS;

export const DE_LUNES_A_VIERNES: readonly Dia[] = DIAS.slice(0, 5);

/** Boxes that put something on several days at once. */
interface CasillasDeDias {
  /** Gives the days that are ticked, from Monday on. */
  marcados: () => Dia[];
  /** Ticks these days, and no others. */
  marcar: (dias: readonly string[]) => void;
  /** Keeps the form back, and says why below the boxes; an empty text lets it go. */
  exigir: (motivo: string) => void;
}

/**
 * Takes charge of the boxes that `casillasDeDias` put on the page, and of the buttons that tick some of them at once.
 */
export function prepararDias(id: string): CasillasDeDias {
  const lugar = porId(id);
  const casillas = [...lugar.querySelectorAll('input')];
  const [primera = new HTMLInputElement()] = casillas;
  const marcar = (dias: readonly string[]) => {
    for (const casilla of casillas) casilla.checked = dias.includes(casilla.value);
  };
  lugar.addEventListener('click', ({ target }) => {
    const rapido = target instanceof Element && target.closest<HTMLElement>('[data-dias]');
    if (!rapido) return;
    const dias = rapido.dataset.dias?.split(' ') ?? [];
    const estanTodos = dias.length === casillas.length && casillas.every(({ checked }) => checked);
    marcar(estanTodos ? [] : dias);
    lugar.dispatchEvent(new Event('change', { bubbles: true }));
  });
  const exigir = (motivo: string) => {
    primera.setCustomValidity(motivo);
    mostrarMotivo(primera, motivo);
  };
  lugar.addEventListener('change', () => exigir(''));
  primera.form?.addEventListener('reset', () => exigir(''));
  return { marcados: () => casillas.filter(({ checked }) => checked).map(({ value }) => value as Dia), marcar, exigir };
}
