// Asks who opens a family's account where it seems to be somebody else than the guardian: a student, say.
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { elegirEntre } from '../../runtime/avisos/elegir-entre';
import { seLlamanIgual } from '../../runtime/formato/pueden-ser-uno';
import type { Contacto, HijoPorActivar } from './datos/primer-acceso';

/** Asks whoever writes the child's own name, and leads students to their sign-in. A father may have the same name. */
async function esElAlumno({ nombre, tutor }: HijoPorActivar, escrito: string): Promise<boolean> {
  const esElDe = (otro: string) => otro !== '' && seLlamanIgual({ nombre: otro }, { nombre: escrito });
  if (!esElDe(nombre) || esElDe(tutor.nombre)) return false;
  const { confirmado } = await abrirDialogo({
    icono: 'question',
    titulo: '¿Eres el alumno?',
    texto: `Escribiste el nombre de ${nombre}, y esta cuenta es para su madre, padre o tutor.`,
    confirmar: 'Soy el alumno',
    cancelar: 'Soy su madre, padre o tutor',
    fijo: true,
  });
  if (confirmado) location.href = '/alumnos/login.html';
  return confirmado;
}

/** The telephone that its owner has confirmed: who tries again after a failure isn't asked twice. */
let telefonoConfirmado = '';

type Dato = 'nombre' | 'telefono';

/**
 * Asks whoever leaves the name that the form proposes, or adds to it, and has another telephone than the school knows.
 * Gives what they have to write anew, if anything.
 */
async function datoAjeno({ tutor }: HijoPorActivar, { nombre, telefono }: Contacto): Promise<Dato | ''> {
  const { finalDelTelefono: final } = tutor;
  const quedaElPropuesto = tutor.nombre !== '' && nombre.startsWith(tutor.nombre);
  if (!quedaElPropuesto || !final || telefono.endsWith(final) || telefono === telefonoConfirmado) return '';
  const ajeno = await elegirEntre<Dato | ''>({
    titulo: `¿Eres ${tutor.nombre}?`,
    contenido: `Escribiste ${telefono}. La escuela tiene otro teléfono con ese nombre, que termina en ${final}.`,
    respuestas: [
      { valor: '', significa: 'Sí, cambié de teléfono', resulta: `entrarás con ${telefono}` },
      { valor: 'nombre', significa: 'No, escribiré mi nombre', resulta: 'tendrás tu propia cuenta' },
    ],
    cancelar: 'Corregir el número',
  });
  if (ajeno === '') telefonoConfirmado = telefono;
  return ajeno ?? 'telefono';
}

/** Tells whether the account is not to be opened as it is written. What is to be written anew is then selected. */
export async function esOtraPersona(
  hijo: HijoPorActivar,
  contacto: Contacto,
  campos: Record<Dato, HTMLInputElement>,
): Promise<boolean> {
  if (await esElAlumno(hijo, contacto.nombre)) return true;
  const ajeno = await datoAjeno(hijo, contacto);
  if (ajeno) setTimeout(() => campos[ajeno].select()); // the form rests until this has ended
  return ajeno !== '';
}
