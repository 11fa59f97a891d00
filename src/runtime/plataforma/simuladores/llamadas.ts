/** A call of a page to the phone, or a message to the Windows app. */
export interface Llamada {
  operacion: string;
  datos?: unknown;
}

declare global {
  interface Window {
    /** Set by a journey, whose list outlives the page. */
    anotarLlamada?: (llamada: Llamada) => void;
  }
}

export function anotarLlamadas() {
  const llamadas: Llamada[] = [];
  const anotar = (llamada: Llamada) => {
    llamadas.push(llamada);
    window.anotarLlamada?.(llamada);
  };
  return { llamadas, anotar };
}
