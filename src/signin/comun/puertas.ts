import { boton } from '../../runtime/elementos';

const PUERTAS = {
  'mode-personal': '/index.html',
  'mode-tutor': '/tutor/login.html',
  'mode-alumno': '/alumnos/login.html',
};

/** Lets the role buttons of a portal's own sign-in page lead to the others' pages. */
export function prepararPuertas(): void {
  for (const [id, puerta] of Object.entries(PUERTAS))
    boton(id).addEventListener('click', () => {
      location.href = puerta;
    });
}
