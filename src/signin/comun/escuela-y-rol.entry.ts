// Written into the sign-in pages behind their role buttons: they and the school are right from the first drawing on.
import { updateRoleToggleByPlatform } from './boton-personal';
import { mostrarInsignia } from './institucion/insignia';

for (const pagina of ['login', 'alumno', 'profesor', 'tutor']) mostrarInsignia(`${pagina}-institution-logo`);
updateRoleToggleByPlatform();
