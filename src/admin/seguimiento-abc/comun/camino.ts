import type { Markup } from '../../../pages/html';
import { camino, type Paso } from '../../comun/camino';
import { SEGUIMIENTO } from './direcciones';

export const caminoDeSeguimiento = (aqui: Markup | string, ...antes: Paso[]): Markup =>
  camino(aqui, ['Seguimiento ABC', SEGUIMIENTO], ...antes);
