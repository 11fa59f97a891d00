import { html } from 'lit-html';
import { barra } from '../../../runtime/barra';
import { tiraDeCifras } from '../../../runtime/cifras';
import { pedirResumenDeSeguridad, type TipoDeSuceso } from '../../comun/datos/seguridad';
import { mostrarSiHayDatos } from '../tablero/lienzo';
import { llenar } from '../tablero/llenar';

const detalle = ({ nombre, total, exitosos, fallidos }: TipoDeSuceso) => html`
  <li>
    <p><b>${nombre}</b><span>${total} eventos</span></p>
    <p><span class="text-ok-ink">${exitosos} OK</span><span class="text-bad-ink">${fallidos} FAIL</span></p>
    ${barra(total && (exitosos / total) * 100, 'text-ok')}
  </li>`;

function dibujar(tipos: TipoDeSuceso[]) {
  mostrarSiHayDatos('dash_seguridad_resumen', tipos.length > 0);
  const sumar = (campo: 'total' | 'exitosos' | 'fallidos' | 'usuarios') =>
    tipos.reduce((suma, tipo) => suma + tipo[campo], 0);
  return html`
    ${tiraDeCifras([
      { valor: sumar('total'), leyenda: 'Total eventos' },
      { valor: sumar('exitosos'), leyenda: 'Exitosos' },
      { valor: sumar('fallidos'), leyenda: 'Fallidos' },
      { valor: sumar('usuarios'), leyenda: 'Usuarios únicos' },
      { valor: tipos.length, leyenda: 'Tipos de evento' },
    ])}
    <ul class="tipos-de-suceso">${tipos.map(detalle)}</ul>`;
}

export const cargarResumenSeguridad = () =>
  llenar({
    id: 'resumen-seguridad',
    pedir: pedirResumenDeSeguridad,
    dibujar,
    siFalla: 'No se pudo cargar el resumen de seguridad.',
  });
