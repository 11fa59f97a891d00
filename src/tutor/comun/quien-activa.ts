// Asks who opens a family's account where it seems to be somebody else than the guardian: a student, say.
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { elegirEntre } from '../../runtime/avisos/elegir-entre';
import { normalizarTextoBusqueda } from '../../runtime/formato/busqueda';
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

const traeOtroTelefono = ({ tutor: { finalDelTelefono: final } }: HijoPorActivar, { telefono }: Contacto): boolean =>
  final !== '' && !telefono.endsWith(final) && telefono !== telefonoConfirmado;

/** Tells whether somebody has left the name that the form proposes, or added to it. */
const quedaElPropuesto = ({ tutor }: HijoPorActivar, { nombre }: Contacto): boolean =>
  tutor.nombre !== '' && nombre.startsWith(tutor.nombre);

const comoSePresenta = ({ id }: HijoPorActivar, { nombre }: Contacto): string =>
  normalizarTextoBusqueda(`${id} ${nombre}`);

/** How somebody had called himself who isn't the guardian, once he writes his name anew. The same again is his, too. */
let presentacionNegada = '';

type Dato = 'nombre' | 'telefono';

/** Asks whether it is the guardian whom the school knows. Gives what is to be written anew, if anything. */
async function datoAjeno({ tutor }: HijoPorActivar, { telefono }: Contacto): Promise<Dato | ''> {
  const ajeno = await elegirEntre<Dato | ''>({
    titulo: `¿Eres ${tutor.nombre}?`,
    contenido: `Escribiste ${telefono}. La escuela tiene otro teléfono con ese nombre, que termina en ${tutor.finalDelTelefono}.`,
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
  if (!traeOtroTelefono(hijo, quien)) return quien;
  const presentacion = comoSePresenta(hijo, quien);
  if (presentacion === presentacionNegada) return { ...quien, esOtraPersona: true };
  const ajeno = quedaElPropuesto(hijo, quien) && (await datoAjeno(hijo, quien));
  presentacionNegada = '';
  // A property, as the last answer alone counts.
  campos.nombre.oninput = () => {
    if (ajeno === 'nombre') presentacionNegada = presentacion;
  };
  if (!ajeno) return quien;
  setTimeout(() => campos[ajeno].select()); // the form rests until this has ended
  return undefined;
}
