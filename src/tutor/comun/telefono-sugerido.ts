import { campoPorId, escribir, mostrar } from '../../runtime/elementos';
import { leerTelefono } from '../../runtime/formato/telefono';
import { leerAlEscribir } from '../../runtime/formulario/leer-al-escribir';
import { type HijoPorActivar, tutorQueEscribe } from './datos/primer-acceso';

/**
 * Prepares the phone field of a first access. Gives the function that shows how the school's number ends, but not to who
 * writes another name: it may be the other parent's.
 */
export function prepararTelefono(id: string, { idNombre, aviso }: Record<'idNombre' | 'aviso', string>) {
  const [lugar, nombre] = [campoPorId(id), campoPorId(idNombre)];
  const ejemplo = lugar.placeholder;
  let hijo: HijoPorActivar | undefined;

  function proponer(): void {
    const { finalDelTelefono: final = '' } = hijo ? tutorQueEscribe(hijo, { nombre: nombre.value }) : {};
    lugar.placeholder = final ? `•••• •••• ${final}` : ejemplo;
    escribir(`${aviso}-final`, `Termina en ${final}. Si es el tuyo, escríbelo.`);
    mostrar(final !== '' && !lugar.value, aviso);
  }

  // The school may have one of her surnames alone. Any other first key takes the place of the proposed name.
  nombre.addEventListener('beforeinput', (evento) => {
    const { selectionStart, selectionEnd, value } = nombre;
    if (evento.data !== ' ' || value !== hijo?.tutor.nombre || selectionStart || selectionEnd !== value.length) return;
    evento.preventDefault(); // a phone's keyboard would misplace the cursor if it were only moved
    nombre.setRangeText(' ', value.length, value.length, 'end');
  });
  leerAlEscribir(lugar, leerTelefono);
  for (const uno of [lugar, nombre]) uno.addEventListener('input', proponer);
  return (elegido: HijoPorActivar): void => {
    hijo = elegido;
    lugar.value = '';
    proponer();
  };
}
