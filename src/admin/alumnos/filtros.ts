// Chips and a select both choose the students' state; the chips know one more: who has no guardian.
import { porId } from '../../runtime/elementos';
import type { Datos } from '../../runtime/formulario/campos';

export const SIN_TUTOR = 'sin-tutor';

const chips = () => [...porId('quick-filter-chips').querySelectorAll('input')];

/** Shows the students in this state, as a press on its chip does. */
export const verEstado = (estado: string): void =>
  chips()
    .find(({ value }) => value === estado)
    ?.click();

/** A chip asks for its list outright, also the one that filters nothing. */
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

/** The state alone asks for a list when it is chosen, not when somebody takes back what was typed. */
export const bastanLosFiltros = ({ vista: _, estado, ...otros }: Datos, cambiados: string[]): boolean =>
  Object.values(otros).some(Boolean) || (Boolean(estado) && !cambiados.includes('buscar'));
