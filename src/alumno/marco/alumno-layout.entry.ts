import { arrancarMarcoAlumno } from './arranque';

arrancarMarcoAlumno();
