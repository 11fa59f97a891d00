import { arrancarMarcoTutor } from './arranque';

arrancarMarcoTutor();
