import { icono } from '../../runtime/icono';
import { abrirModalNuevaAsignacion } from './editor/editor';

/** Texts of the page's lists where they have nothing to show. */
export const textosDeVacio = (title: string) => ({
  icon: icono('description'),
  title,
  description:
    'No hay registros para mostrar con los criterios actuales. Puedes restablecer los filtros o registrar una nueva entrada.',
});

/** Texts of a list that is empty without any filter: one step fills it. */
export const vacioDelTodo = (title: string) => ({
  ...textosDeVacio(title),
  actionText: 'Crear primera asignación',
  onAction: () => abrirModalNuevaAsignacion(),
});
