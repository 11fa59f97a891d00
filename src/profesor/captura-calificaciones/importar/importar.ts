// The dialog that takes grades from a document.
import { recibirSoltados } from '../../../runtime/archivos-soltados';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campoPorId, porId } from '../../../runtime/elementos';
import { archivoQueSeQuita } from '../../../runtime/formulario/archivo';
import { aplicarCalificaciones, procesarDocumento, vaciarDialogo } from './documento';

const dialogo = porId('modal-importar-calificaciones');
export const panel = prepararPanel(dialogo.id, vaciarDialogo);

campoPorId('documento-calificaciones').addEventListener('change', procesarDocumento);
dialogo.addEventListener('click', ({ target }) => {
  if (archivoQueSeQuita(target)) vaciarDialogo();
});
porId('btn-aplicar-importacion').addEventListener('click', () => {
  aplicarCalificaciones();
  panel.cerrar();
});
recibirSoltados(dialogo, (archivos) => {
  campoPorId('documento-calificaciones').files = archivos;
  void procesarDocumento();
});
