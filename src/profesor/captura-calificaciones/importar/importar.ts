import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campo, porId } from '../../../runtime/elementos';
import { archivoQueSeQuita } from '../../../runtime/formulario/archivo';
import { claseCargada } from '../clase-cargada';
import { aplicarCalificaciones, procesarArchivoIaCalif, resetModalIaCalif } from './documento';

/** A document may be dropped anywhere: beside the field, the browser would open it over all that is typed. */
function recibirSoltados(dialogo: HTMLElement): void {
  const senalar = (encima: boolean) => dialogo.toggleAttribute('data-con-archivo-encima', encima);
  dialogo.addEventListener('dragover', (evento) => {
    evento.preventDefault();
    senalar(true);
  });
  dialogo.addEventListener('dragleave', ({ relatedTarget }) => {
    if (!(relatedTarget instanceof Node && dialogo.contains(relatedTarget))) senalar(false);
  });
  dialogo.addEventListener('drop', (evento) => {
    evento.preventDefault();
    senalar(false);
    const archivos = evento.dataTransfer?.files;
    if (!archivos?.length) return;
    campo('documento-calificaciones').files = archivos;
    void procesarArchivoIaCalif();
  });
}

/** Wires grades from a document. */
export function prepararImportar(): void {
  const dialogo = porId('modal-importar-calificaciones');
  const panel = prepararPanel(dialogo.id, resetModalIaCalif);
  porId('btn-importar-ia').addEventListener('click', () => {
    if (claseCargada()?.alumnos.length) panel.abrir();
    else mostrarNotificacion('Selecciona y carga un grupo antes de importar calificaciones', 'info');
  });
  campo('documento-calificaciones').addEventListener('change', procesarArchivoIaCalif);
  dialogo.addEventListener('click', ({ target }) => {
    if (archivoQueSeQuita(target)) resetModalIaCalif();
  });
  porId('btn-aplicar-importacion').addEventListener('click', () => {
    aplicarCalificaciones();
    panel.cerrar();
  });
  recibirSoltados(dialogo);
}
