import { arrancarGestor } from './gestor';

arrancarGestor();
