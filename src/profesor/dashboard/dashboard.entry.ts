import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { arrancar } from './arranque';

void iniciarPantalla(arrancar);
