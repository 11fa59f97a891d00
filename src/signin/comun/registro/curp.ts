import { botonPorId, mostrar, porId } from '../../../runtime/elementos';

const RECIEN_COPIADA_MS = 2000;

/** Lets "¿Olvidaste tu CURP?" show how one is made up, and hide it again. */
export function prepararGuia(): void {
  const guia = porId('curp-helper-panel');
  const abrir = botonPorId('btn-toggle-curp-helper');
  const alternar = (visible: boolean) => {
    guia.classList.toggle('hidden', !visible);
    abrir.setAttribute('aria-expanded', String(visible));
  };
  abrir.addEventListener('click', () => alternar(guia.classList.contains('hidden')));
  botonPorId('btn-close-curp-helper').addEventListener('click', () => {
    alternar(false);
    abrir.focus();
  });
}

/** Lets people copy the CURP, which is their password from now on. */
export function prepararCopia(curp: () => string | undefined): void {
  let reciente: ReturnType<typeof setTimeout> | undefined;
  const decirCopiada = (copiada: boolean) => {
    mostrar(copiada, 'curp-copiada');
    mostrar(!copiada, 'curp-por-copiar');
  };
  botonPorId('btn-copy-curp').addEventListener('click', async () => {
    const texto = curp();
    if (!texto) return;
    try {
      await navigator.clipboard.writeText(texto);
    } catch {
      return; // the person has told the browser not to copy
    }
    clearTimeout(reciente);
    decirCopiada(true);
    reciente = setTimeout(decirCopiada, RECIEN_COPIADA_MS, false);
  });
}
