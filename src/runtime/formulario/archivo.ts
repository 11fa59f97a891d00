import { formatearTamano, type Limites, motivoDeRechazo } from '../archivos';
import { mostrarMotivo } from './motivo';

export const esArchivo = (control: EventTarget | null): control is HTMLInputElement =>
  control instanceof HTMLInputElement && control.type === 'file';

const limitesDe = ({ accept, dataset }: HTMLInputElement): Limites => ({
  tipos: accept.split(',').map((tipo) => tipo.trim().slice(1)),
  maximoMb: Number(dataset.maximoMb),
});

function nombrar(control: HTMLInputElement, archivo?: File): void {
  const zona = control.closest('.tesmor-drop');
  zona?.toggleAttribute('data-con-archivo', archivo !== undefined);
  const nombre = zona?.querySelector('.chosen');
  if (nombre) nombre.textContent = archivo ? `${archivo.name} · ${formatearTamano(archivo.size)}` : '';
}

/**
 * Checks the file that was just chosen, and gives it if it can be taken. Forms do so by themselves, and are not sent
 * before; a screen that reads the file at once calls this.
 */
export async function revisarArchivo(control: HTMLInputElement): Promise<File | undefined> {
  const [archivo] = control.files ?? [];
  nombrar(control, archivo);
  control.setCustomValidity(archivo ? 'El archivo se está revisando.' : '');
  const motivo = archivo ? await motivoDeRechazo(archivo, limitesDe(control)) : '';
  if (control.files?.[0] !== archivo) return undefined;
  control.setCustomValidity(motivo);
  mostrarMotivo(control);
  return motivo ? undefined : archivo;
}

/** Gives a field the first of several files that are dropped on it: the browser would take none. */
export function tomarElPrimero(evento: DragEvent): void {
  const { target: control, dataTransfer } = evento;
  const [primero, ...otros] = dataTransfer?.files ?? [];
  if (!esArchivo(control) || control.multiple || !primero || !otros.length) return;
  evento.preventDefault();
  const soltado = new DataTransfer();
  soltado.items.add(primero);
  control.files = soltado.files;
  for (const tipo of ['input', 'change']) control.dispatchEvent(new Event(tipo, { bubbles: true }));
}

/** Empties the field. The same file, corrected meanwhile, can be chosen again. */
export function olvidarArchivo(control: HTMLInputElement): void {
  control.value = '';
  control.setCustomValidity('');
  nombrar(control);
  mostrarMotivo(control, '');
}

/** Gives the file field that the pressed button empties, if it is such a button. */
export const archivoQueSeQuita = (pulsado: EventTarget | null): HTMLInputElement | null | undefined =>
  pulsado instanceof Element
    ? pulsado.closest('[data-quitar-archivo]')?.parentElement?.querySelector<HTMLInputElement>('input')
    : undefined;
