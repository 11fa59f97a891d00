import { PUBLICADO } from './publicado';

Object.assign(window, PUBLICADO);
