import Swal from 'sweetalert2';

/**
 * The dialogs' kit comes beside the page, which doesn't wait for it. Where it fails the next dialog tries again, and the
 * browser asks if that fails too.
 */
export async function traerDialogos(): Promise<void> {
  if (!Swal) await import('sweetalert2').catch((error) => console.warn('[Tesmor] Sin diálogos:', error));
}
