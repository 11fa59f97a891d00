import { conModulo } from '../../runtime/con-modulo';
import { esEstrecha } from '../disposicion';

const flyouts = () => import('./flyout');

const alternarFlyout = conModulo(flyouts, ({ alternarFlyout }, grupo: HTMLElement) => alternarFlyout(grupo));

/** Lets groups open beside the folded menu. Without the script for that a click says so. */
export const prepararRiel = (barra: Element): Promise<void> =>
  flyouts().then(
    ({ prepararFlyouts }) => prepararFlyouts(barra),
    () => undefined,
  );

/** Answers a click on a group's button: it pins or dismisses the rail's flyout, or opens the group in place. */
export function alternarGrupo(boton: Element): void {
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
