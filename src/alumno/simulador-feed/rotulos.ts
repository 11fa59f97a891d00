// Names, icons and colours of the posts' kinds and categories, for feed and report.
import type { Icono } from '../../estilos/iconos';
import type { Tono } from '../../runtime/insignia';
import type { Categoria, Tipo } from './publicaciones';

export const TIPOS: Record<Tipo, { texto: string; icono: Icono; tono: Tono }> = {
  educativo: { texto: 'Contenido de valor', icono: 'check_circle', tono: 'ok' },
  basura: { texto: 'Contenido sin valor', icono: 'cancel', tono: 'bad' },
  ambiguo: { texto: 'Contenido engañoso', icono: 'warning', tono: 'warn' },
};

export const CATEGORIAS: Record<Categoria, { texto: string; icono: Icono; color: string }> = {
  finanzas: { texto: 'Finanzas', icono: 'show_chart', color: '#10b981' },
  vocacional: { texto: 'Vocacional', icono: 'explore', color: '#3b82f6' },
  productividad: { texto: 'Productividad', icono: 'bolt', color: '#f59e0b' },
  mentalidad: { texto: 'Mentalidad', icono: 'psychology', color: '#a855f7' },
};
