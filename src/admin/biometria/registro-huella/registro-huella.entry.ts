import { estaAbierto } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { cargarAlumno, cargarRegistradas, leerDireccion, mostrarQueFalta, salirPorLaSesion } from './alumno';
import { mostrarMensaje } from './bitacora';
import { permitirCaptura, prepararCaptura } from './captura';
import { prepararLector } from './conexion';
import { prepararManos } from './manos';

window._tesmorSinSesion = salirPorLaSesion;

iniciarPantalla(async () => {
  const { clave, control } = leerDireccion();
  if (!clave) return mostrarQueFalta();
  prepararManos();
  prepararCaptura();
  prepararLector();
  const alumno = await cargarAlumno(clave, control);
  if (!alumno) return;
  await cargarRegistradas(alumno.id);
  permitirCaptura(alumno.id);
  if (estaAbierto('btn-iniciar'))
    mostrarMensaje('Alumno cargado correctamente. Seleccione un dedo y presione "Iniciar Captura".');
});
