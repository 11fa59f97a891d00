import { formatearTamano, type Limites, motivoDeRechazo } from '../archivos';

export const esArchivo = (control: EventTarget | null): control is HTMLInputElement =>
  control instanceof HTMLInputElement && control.type === 'file';

const limitesDe = ({ accept, dataset }: HTMLInputElement): Limites => ({
  tipos: accept.split(',').map((tipo) => tipo.trim().slice(1)),
  maximoMb: Number(dataset.maximoMb),
});

/** Says in the field which file it holds, and its size. */
function nombrar(control: HTMLInputElement, archivo?: File): void {
  const zona = control.closest('.tesmor-drop');
  zona?.toggleAttribute('data-con-archivo', archivo !== undefined);
  const nombre = zona?.querySelector('.chosen');
  if (nombre) nombre.textContent = archivo ? `${archivo.name} · ${formatearTamano(archivo.size)}` : '';
}

/** Looks at the file that was just chosen. Until it has, and where it can't be taken, the field keeps its form back. */
export async function revisarArchivo(control: HTMLInputElement): Promise<void> {
  const [archivo] = control.files ?? [];
  nombrar(control, archivo);
  control.setCustomValidity(archivo ? 'El archivo se está revisando.' : '');
  const motivo = archivo ? await motivoDeRechazo(archivo, limitesDe(control)) : '';
  if (control.files?.[0] === archivo) control.setCustomValidity(motivo);
}

export function olvidarArchivo(control: HTMLInputElement): void {
  control.value = '';
  control.setCustomValidity('');
  nombrar(control);
}
