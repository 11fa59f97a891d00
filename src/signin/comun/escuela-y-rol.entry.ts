// Shows the school, and labels the first role button, before anything is drawn. The build writes this into the sign-in
// pages behind their role buttons.
import { updateRoleToggleByPlatform } from './boton-personal';
import { mostrarInsignia } from './institucion/insignia';

for (const pagina of ['login', 'alumno', 'profesor', 'tutor']) mostrarInsignia(`${pagina}-institution-logo`);
updateRoleToggleByPlatform();
