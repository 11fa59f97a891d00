import { leerAlEscribir } from '../../runtime/controles';
import { campoPorId, escribir, mostrar } from '../../runtime/elementos';
import { esTelefono, leerTelefono } from '../../runtime/formato/telefono';
import { type HijoPorActivar, tutorQueEscribe } from './datos/primer-acceso';

/**
 * Prepares the phone field of a first access. Gives the function that proposes the school's number, which counts where
 * the field is left empty. Only its end is shown, and nothing to who writes another name: whoever knows the child's
 * CURP gets here, and the number may be the other parent's.
 */
export function prepararTelefono(id: string, { idNombre, aviso }: Record<'idNombre' | 'aviso', string>) {
  const [lugar, nombre] = [campoPorId(id), campoPorId(idNombre)];
  const ejemplo = lugar.placeholder;
  let hijo: HijoPorActivar | undefined;

  function proponer(): void {
    const { telefono = '' } = hijo ? tutorQueEscribe(hijo, { nombre: nombre.value }) : {};
    const final = esTelefono(telefono) ? telefono.slice(-2) : '';
    lugar.placeholder = final ? `•••• •••• ${final}` : ejemplo;
    escribir(`${aviso}-final`, `Termina en ${final}. Si es el tuyo, deja el campo vacío.`);
    mostrar(final !== '' && !lugar.value, aviso);
  }

  leerAlEscribir(lugar, leerTelefono);
  for (const uno of [lugar, nombre]) uno.addEventListener('input', proponer);
  return (elegido: HijoPorActivar): void => {
    hijo = elegido;
    lugar.value = '';
    proponer();
  };
}
