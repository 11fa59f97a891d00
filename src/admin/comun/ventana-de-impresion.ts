import { mostrarNotificacion } from '../../runtime/avisos/notificacion';

interface Hoja {
  titulo: string;
  estilos: string;
  /** "width=420,height=650"; without it the browser opens a tab. */
  medidas?: string;
}

/** Opens a window of its own for what is printed. Gives nothing where the browser refuses it, and tells the person. */
export function abrirVentanaDeImpresion({ titulo, estilos, medidas }: Hoja): Window | undefined {
  const ventana = window.open('', '_blank', medidas);
  if (!ventana) {
    mostrarNotificacion('El navegador bloqueó la ventana de impresión', 'warning', {
      texto: 'Permite las ventanas emergentes de este sitio e inténtalo de nuevo.',
      dura: 6000,
    });
    return undefined;
  }
  const { document: hoja } = ventana;
  hoja.title = titulo;
  hoja.documentElement.lang = 'es-MX';
  hoja.head.append(
    Object.assign(document.createElement('meta'), { name: 'viewport', content: 'width=device-width' }),
    Object.assign(document.createElement('style'), { textContent: estilos }),
  );
  return ventana;
}
