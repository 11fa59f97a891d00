import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conModulo } from '../../../runtime/con-modulo';
import { porId } from '../../../runtime/elementos';
import { claseCargada } from '../clases/clase-cargada';

const abrir = conModulo(
  () => import('./importar'),
  ({ panel }) => panel.abrir(),
);

/** Wires the button that takes grades from a document. */
export function prepararImportar(): void {
  porId('btn-importar-ia').addEventListener('click', () => {
    if (claseCargada()?.alumnos.length) void abrir();
    else mostrarNotificacion('Selecciona y carga un grupo antes de importar calificaciones', 'info');
  });
}
