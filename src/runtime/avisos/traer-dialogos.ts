import Swal from 'sweetalert2';

/**
 * Loads the dialogs' kit, for which the page doesn't wait, and tells whether it is here. Where that fails the next dialog
 * tries again, and the browser asks if that fails too.
 */
export async function traerDialogos(): Promise<boolean> {
  if (!Swal) await import('sweetalert2').catch((error) => console.warn('[Tesmor] Sin diálogos:', error));
  return Boolean(Swal);
}
