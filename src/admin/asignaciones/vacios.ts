import { icono } from '../../runtime/icono';
import { abrirModalNuevaAsignacion } from './editor/editor';

/** What the page's lists say where they have nothing to show. */
export const textosDeVacio = (title: string) => ({
  icon: icono('description'),
  title,
  description:
    'No hay registros para mostrar con los criterios actuales. Puedes restablecer los filtros o registrar una nueva entrada.',
});

/** The same where no filter is to blame: one step fills the list. */
export const vacioDelTodo = (title: string) => ({
  ...textosDeVacio(title),
  actionText: 'Crear primera asignación',
  onAction: () => abrirModalNuevaAsignacion(),
});
