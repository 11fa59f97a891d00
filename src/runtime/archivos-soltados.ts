/** Takes files dropped anywhere on a dialog. The browser would open those that miss the field in the page's place. */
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
