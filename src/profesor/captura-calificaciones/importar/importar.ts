import { recibirSoltados } from '../../../runtime/archivos-soltados';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campo, porId } from '../../../runtime/elementos';
import { archivoQueSeQuita } from '../../../runtime/formulario/archivo';
import { claseCargada } from '../clases/clase-cargada';
import { aplicarCalificaciones, procesarDocumento, vaciarDialogo } from './documento';

/** Wires the dialog that takes grades from a document. */
export function prepararImportar(): void {
  const dialogo = porId('modal-importar-calificaciones');
  const panel = prepararPanel(dialogo.id, vaciarDialogo);
  porId('btn-importar-ia').addEventListener('click', () => {
    if (claseCargada()?.alumnos.length) panel.abrir();
    else mostrarNotificacion('Selecciona y carga un grupo antes de importar calificaciones', 'info');
  });
  campo('documento-calificaciones').addEventListener('change', procesarDocumento);
  dialogo.addEventListener('click', ({ target }) => {
    if (archivoQueSeQuita(target)) vaciarDialogo();
  });
  porId('btn-aplicar-importacion').addEventListener('click', () => {
    aplicarCalificaciones();
    panel.cerrar();
  });
  recibirSoltados(dialogo, (archivos) => {
    campo('documento-calificaciones').files = archivos;
    void procesarDocumento();
  });
}
