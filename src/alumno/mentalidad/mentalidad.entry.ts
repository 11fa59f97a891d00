import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { reconocerAlumno } from '../comun/sesion';

iniciarPantalla(() => reconocerAlumno());
