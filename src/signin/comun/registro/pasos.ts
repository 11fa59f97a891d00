import { campoPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { enviarEnReposo } from '../../../runtime/formulario/reposo';

function irAPaso(paso: 1 | 2): void {
  const [primera, segunda] = [porId('pill-step-1'), porId('pill-step-2')];
  mostrar(paso === 1, 'step-1-container');
  mostrar(paso === 2, 'step-2-container');
  primera.toggleAttribute('data-hecho', paso === 2);
  (paso === 1 ? primera : segunda).setAttribute('aria-current', 'step');
  (paso === 1 ? segunda : primera).removeAttribute('aria-current');
}

export function volverABuscar(): void {
  irAPaso(1);
  mostrar(false, 'form-curp');
  mostrar(true, 'buscar-alumno', 'alumnos-hallados');
  campoPorId('search-query').focus();
}

interface Elegido {
  nombre: string;
  control: string;
  grado: string;
  grupo: string;
  turno: string;
}

/** Opens the chosen person's account. Until the answer is there nobody else can be chosen. */
export const activarElegido = (pulsado: HTMLButtonElement, leyenda: string, activar: () => Promise<void>) =>
  enviarEnReposo(porId('step-2-container'), pulsado, leyenda, activar);

/** Shows who was chosen, over the form of the second step. */
export function seguirCon({ nombre, control, grado, grupo, turno }: Elegido): void {
  const datos = { name: nombre, control, grado, grupo, turno };
  for (const [dato, valor] of Object.entries(datos)) escribir(`selected-student-${dato}`, valor || '—');
  irAPaso(2);
}
