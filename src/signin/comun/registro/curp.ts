import { botonPorId, escribir, mostrar, porId } from '../../../runtime/elementos';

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

/** Prepares the place that shows people the CURP which is their password from now on. Gives the function that writes it. */
export function prepararClave(): (curp: string) => void {
  let escrita = '';
  let reciente: ReturnType<typeof setTimeout> | undefined;
  const decirCopiada = (copiada: boolean) => {
    mostrar(copiada, 'curp-copiada');
    mostrar(!copiada, 'curp-por-copiar');
  };
  botonPorId('btn-copy-curp').addEventListener('click', async () => {
    try {
      await navigator.clipboard.writeText(escrita);
    } catch {
      return; // the person has told the browser not to copy
    }
    clearTimeout(reciente);
    decirCopiada(true);
    reciente = setTimeout(decirCopiada, RECIEN_COPIADA_MS, false);
  });
  return (curp) => {
    escrita = curp;
    escribir('display-curp', curp);
  };
}
