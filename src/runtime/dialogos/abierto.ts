/** Whether the dialog kit shows a question or a result. */
export const hayDialogoDelKit = (): boolean => document.body.classList.contains('swal2-shown');

const tieneClase = ({ classList }: Element, clases: string[]) => clases.some((clase) => classList.contains(clase));

/** Screens show and hide their dialogs by class, by attribute or by style. */
export function isModalOpen(dialogo: HTMLElement): boolean {
  if (dialogo.id === 'modalOverlay' || dialogo.hidden || tieneClase(dialogo, ['hidden', 'swal2-container']))
    return false;
  if (dialogo.style.display === 'none' || dialogo.style.visibility === 'hidden') return false;
  if (tieneClase(dialogo, ['active', 'open', 'show'])) return true;
  const { display, visibility, opacity } = getComputedStyle(dialogo);
  return display !== 'none' && visibility !== 'hidden' && opacity !== '0';
}
