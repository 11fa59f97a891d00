import { coincide } from '../../runtime/formato/busqueda';
import { TODOS, VIDEOS, type VideoDeMentor } from './contenido';

export const deCategoria = (codigo: string): VideoDeMentor[] =>
  VIDEOS.filter(({ categoria }) => codigo === TODOS || categoria === codigo);

export const filtrar = (codigo: string, buscado: string): VideoDeMentor[] =>
  deCategoria(codigo).filter(({ titulo, canal, desc, tags }) => coincide(buscado, titulo, canal, desc, ...tags));
