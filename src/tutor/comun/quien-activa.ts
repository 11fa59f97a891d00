// Asks who opens a family's account where it seems to be somebody else than the guardian: a student, say.
import { abrirDialogo } from '../../runtime/avisos/dialogo';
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

/** Asks whoever leaves the name that the form proposes, and has another telephone than the school knows. */
async function dejoOtroNombre({ tutor }: HijoPorActivar, { nombre, telefono }: Contacto): Promise<boolean> {
  const { finalDelTelefono: final } = tutor;
  if (nombre !== tutor.nombre || !final || telefono.endsWith(final) || telefono === telefonoConfirmado) return false;
  const { confirmado } = await abrirDialogo({
    icono: 'question',
    titulo: `¿Eres ${tutor.nombre}?`,
    texto: `Escribiste ${telefono}. La escuela tiene otro teléfono con ese nombre, que termina en ${final}.`,
    confirmar: 'Sí, cambié de teléfono',
    cancelar: 'No, escribiré mi nombre',
    fijo: true,
  });
  if (confirmado) telefonoConfirmado = telefono;
  return !confirmado;
}

/** Tells whether the account is not to be opened as it is written. The name is then selected, to be written anew. */
export async function esOtraPersona(
  hijo: HijoPorActivar,
  contacto: Contacto,
  nombre: HTMLInputElement,
): Promise<boolean> {
  if (await esElAlumno(hijo, contacto.nombre)) return true;
  const esOtra = await dejoOtroNombre(hijo, contacto);
  if (esOtra) setTimeout(() => nombre.select()); // the form rests until this has ended
  return esOtra;
}
