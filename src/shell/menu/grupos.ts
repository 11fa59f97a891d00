import { conModulo } from '../../runtime/con-modulo';
import { esEstrecha } from '../disposicion';

const flyouts = () => import('./flyout');

const alternarFlyout = conModulo(flyouts, ({ alternarFlyout }, grupo: HTMLElement) => alternarFlyout(grupo));

/** From now on groups open beside the folded menu. Without their script a click says so. */
export const prepararRiel = (barra: Element): Promise<void> =>
  flyouts().then(
    ({ prepararFlyouts }) => prepararFlyouts(barra),
    () => undefined,
  );

/** A click on a group's button: on the rail it pins or dismisses the flyout, else it opens the group in place. */
export function toggleDropdown(boton: Element): void {
  const grupo = boton.closest<HTMLElement>('.sidebar-dropdown');
  if (!grupo) return;
  if (grupo.closest('.tesmor-sidebar, #sidebar')?.classList.contains('collapsed') && !esEstrecha()) {
    void alternarFlyout(grupo);
    return;
  }
  for (const otro of document.querySelectorAll('.sidebar-dropdown.open'))
    if (otro !== grupo) otro.classList.remove('open');
  grupo.classList.toggle('open');
}
