/** A file may be dropped anywhere on a dialog: beside its field, the browser would open it in place of the page. */
export function recibirSoltados(dialogo: HTMLElement, alSoltar: (archivos: FileList) => unknown): void {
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
    if (archivos?.length) alSoltar(archivos);
  });
}
