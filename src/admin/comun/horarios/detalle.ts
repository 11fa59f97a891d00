import { html, render, type TemplateResult } from 'lit-html';
import { dato } from '../../../runtime/dato';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, porId } from '../../../runtime/elementos';
import { insignia } from '../../../runtime/insignia';
import type { Horario } from '../datos/horarios';

interface Opciones<Uno> {
  /** Gives label and content of each datum. */
  datos: (uno: Uno) => (readonly [nombre: string, contenido: string | TemplateResult])[];
  alAjustar: (uno: Uno) => unknown;
  alEditar: (uno: Uno) => unknown;
}

/** Badge that says whether the times are the regular ones: "Horario regular activo". */
export const estadoDe = ({ ajustado }: Horario, regular: string): TemplateResult =>
  ajustado ? insignia('Ajuste temporal activo', 'warn', 'bolt') : insignia(regular, 'ok');

/** Takes charge of the panel that `panelDeDetalle` put on the page. Gives what opens it. */
export function prepararDetalle<Uno extends Horario>(id: string, { datos, alAjustar, alEditar }: Opciones<Uno>) {
  let abierto: Uno | undefined;
  const panel = prepararPanel(id, () => {
    abierto = undefined;
  });
  const alPulsar = (nombre: string, hacer: (uno: Uno) => unknown) =>
    botonPorId(`${id}-${nombre}`).addEventListener('click', () => {
      const uno = abierto;
      panel.cerrar();
      if (uno) hacer(uno);
    });
  alPulsar('ajustar', alAjustar);
  alPulsar('editar', alEditar);
  return (uno: Uno): void => {
    abierto = uno;
    const pares = datos(uno).map(([nombre, contenido]) => dato(nombre, contenido));
    render(html`<dl class="grid grid-cols-2 gap-4">${pares}</dl>`, porId(`${id}-datos`));
    panel.abrir();
  };
}
