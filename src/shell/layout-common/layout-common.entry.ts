import { arrancarMarco } from '../arranque/arranque';

arrancarMarco();
