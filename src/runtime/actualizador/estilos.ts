const ID = 'tesmor-updater-styles';

let carga: Promise<void> | undefined;

/** With a bad signal the dialog opens plain, and is dressed when the style sheet comes. */
const ESPERA_MS = 1000;

/** Puts the updater's style sheet on the page, once, and waits a moment until it is there or cannot be had. */
export function injectStyles(): Promise<void> {
  carga ??= new Promise((lista) => {
    if (document.getElementById(ID)) return lista();
    const enlace = document.createElement('link');
    enlace.id = ID;
    enlace.rel = 'stylesheet';
    enlace.href = '/css/tesmor-app-updater.css';
    enlace.onload = () => lista();
    enlace.onerror = () => lista();
    setTimeout(lista, ESPERA_MS);
    document.head.append(enlace);
  });
  return carga;
}
