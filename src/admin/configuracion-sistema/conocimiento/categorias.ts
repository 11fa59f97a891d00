import type { Icono } from '../../../estilos/iconos';

interface Categoria {
  texto: string;
  icono: Icono;
}

export const CATEGORIAS: Record<string, Categoria> = {
  reglamento: { texto: '📘 Reglamento General / Disciplina', icono: 'menu_book' },
  calendario: { texto: '📅 Calendario Escolar y Exámenes', icono: 'calendar_month' },
  tramites: { texto: '📑 Trámites y Servicios', icono: 'description' },
  becas: { texto: '💰 Becas y Políticas de Pago', icono: 'payments' },
  general: { texto: '📁 General / Protocolos', icono: 'folder' },
};
