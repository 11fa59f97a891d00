import { publicarActualizador } from '../actualizador/actualizador';

publicarActualizador();
