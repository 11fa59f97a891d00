import { estaAbierto } from '../../../runtime/elementos';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { leerDireccion, loadFingerprintStatus, loadStudentData, mostrarQueFalta, salirPorLaSesion } from './alumno';
import { showMessage } from './bitacora';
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
  const alumno = await loadStudentData(clave, control);
  if (!alumno) return;
  await loadFingerprintStatus(alumno.id);
  permitirCaptura(alumno.id);
  if (estaAbierto('btn-iniciar'))
    showMessage('Alumno cargado correctamente. Seleccione un dedo y presione "Iniciar Captura".');
});
