// Choice of the students' state, by chips and by a select. The chips know one more: who has no guardian.
import { porId } from '../../runtime/elementos';
import type { Datos } from '../../runtime/formulario/campos';

export const SIN_TUTOR = 'sin-tutor';

const chips = () => [...porId('quick-filter-chips').querySelectorAll('input')];

/** Tells whether those without a guardian are looked for. */
export const buscaSinTutor = (): boolean => chips().some(({ value, checked }) => checked && value === SIN_TUTOR);

/** Shows the students in this state, as a press on its chip does. */
export const verEstado = (estado: string): void =>
  chips()
    .find(({ value }) => value === estado)
    ?.click();

/** Keeps chips and select alike. A chip asks for its list outright, also the one that filters nothing. */
export function unirEstados(consultar: () => unknown): void {
  const lista = porId('filter-estado', HTMLSelectElement);
  porId('quick-filter-chips').addEventListener('click', ({ target }) => {
    if (!(target instanceof HTMLInputElement)) return;
    lista.value = target.value === SIN_TUTOR ? '' : target.value;
    void consultar();
  });
  lista.addEventListener('change', () => {
    for (const chip of chips()) chip.checked = chip.value === lista.value;
  });
}

/** Tells whether the filters ask for a list. A state alone does when it is chosen, not when the search is emptied. */
export const bastanLosFiltros = ({ vista: _, estado, ...otros }: Datos, cambiados: string[]): boolean =>
  Object.values(otros).some(Boolean) || (Boolean(estado) && !cambiados.includes('buscar'));
