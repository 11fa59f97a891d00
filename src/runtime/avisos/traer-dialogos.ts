import Swal from 'sweetalert2';

/** The dialogs' kit comes when the page has started, or with the first dialog. Where it can't, the browser asks. */
export async function traerDialogos(): Promise<void> {
  if (!Swal) await import('sweetalert2').catch((error) => console.warn('[Tesmor] Sin diálogos:', error));
}
