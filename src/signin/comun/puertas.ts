import { boton } from '../../runtime/elementos';

const PUERTAS = {
  'mode-personal': '/index.html',
  'mode-tutor': '/tutor/login.html',
  'mode-alumno': '/alumnos/login.html',
};

/** On a portal's own sign-in page the role buttons lead to the doors of the others. */
export function prepararPuertas(): void {
  for (const [id, puerta] of Object.entries(PUERTAS))
    boton(id).addEventListener('click', () => {
      location.href = puerta;
    });
}
