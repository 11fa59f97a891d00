// Asks who opens a family's account where it seems to be somebody else than the guardian: a student, say.
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { elegirEntre } from '../../runtime/avisos/elegir-entre';
import { mismoTexto } from '../../runtime/formato/busqueda';
import { seLlamanIgual } from '../../runtime/formato/pueden-ser-uno';
import { type Contacto, type HijoPorActivar, tutorQueEscribe } from './datos/primer-acceso';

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

/** Child and name of who isn't the guardian, once he writes his name anew. If it is the same again, he is believed. */
let presentacionNegada = '';

type Dato = 'nombre' | 'telefono';

/** Asks whether it is the guardian, whose telephone ends otherwise. Gives what is to be written anew, if anything. */
async function datoAjeno(tutor: string, final: string, telefono: string): Promise<Dato | ''> {
  const ajeno = await elegirEntre<Dato | ''>({
    titulo: `¿Eres ${tutor}?`,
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

/**
 * Gives who opens the account, or nothing where it is not to be opened as it is written. What is to be written anew is
 * then selected.
 */
export async function quienActiva<Quien extends Contacto>(
  hijo: HijoPorActivar,
  quien: Quien,
  campos: Record<Dato, HTMLInputElement>,
): Promise<Quien | undefined> {
  if (await esElAlumno(hijo, quien.nombre)) return undefined;
  const { telefono } = quien;
  const { nombre, finalDelTelefono: final } = tutorQueEscribe(hijo, { nombre: quien.nombre });
  if (!nombre || !final || telefono.endsWith(final) || telefono === telefonoConfirmado) return quien;
  const presentacion = `${hijo.id} ${quien.nombre}`;
  if (mismoTexto(presentacion, presentacionNegada)) return { ...quien, esOtraPersona: true };
  const ajeno = await datoAjeno(nombre, final, telefono);
  if (!ajeno) return quien;
  if (ajeno === 'nombre')
    campos.nombre.addEventListener('input', () => (presentacionNegada = presentacion), { once: true });
  setTimeout(() => campos[ajeno].select()); // the form rests until this has ended
  return undefined;
}
