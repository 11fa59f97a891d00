import { botonPorId } from '../../runtime/elementos';
import { empiezaDeNuevo } from './empieza-de-nuevo';

/**
 * Gives the start page's address. Where a teacher's session has ended, it would lead whoever comes next at that
 * computer back into the teacher's portal. Without a network that is where the teacher wants to go.
 */
const entradaDelPersonal = () => (empiezaDeNuevo() && navigator.onLine ? '/index.html?reauth=true' : '/index.html');

const PUERTAS = {
  'mode-personal': entradaDelPersonal,
  'mode-tutor': () => '/tutor/login.html',
  'mode-alumno': () => '/alumnos/login.html',
};

/** Lets the role buttons of a portal's own sign-in page lead to the others' pages. */
export function prepararPuertas(): void {
  for (const [id, puerta] of Object.entries(PUERTAS))
    botonPorId(id).addEventListener('click', () => {
      location.href = puerta();
    });
}
