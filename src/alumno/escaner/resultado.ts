import { render, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';

const PANELES = ['selection-screen', 'scanner-wrapper', 'result-screen'] as const;

export const verPanel = (visible: (typeof PANELES)[number]): void => {
  for (const panel of PANELES) mostrar(panel === visible, panel);
};

const ASPECTOS = {
  proceso: { nombre: 'sync', clase: 'is-working', titulo: 'Validando' },
  guardado: { nombre: 'bolt', clase: 'is-warn', titulo: 'Guardado sin conexión' },
  exito: { nombre: 'check', clase: 'is-ok', titulo: 'Listo' },
  fallo: { nombre: 'close', clase: 'is-bad', titulo: 'Error' },
} satisfies Record<string, { nombre: Icono; clase: string; titulo: string }>;

/** Shows how far the check-in is. While it runs there is no button to go back. */
export function mostrarResultado(aspecto: keyof typeof ASPECTOS, mensaje: string | TemplateResult): void {
  const { nombre, clase, titulo } = ASPECTOS[aspecto];
  const lugar = porId('result-icon');
  lugar.className = `escaner-icono ${clase}`;
  render(icono(nombre), lugar);
  escribir('result-title', titulo);
  render(mensaje, porId('result-message'));
  mostrar(aspecto !== 'proceso', 'btn-back');
  verPanel('result-screen');
}
