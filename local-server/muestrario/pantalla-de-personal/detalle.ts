import { html, render } from 'lit-html';
import { dato } from '../../../src/runtime/dato';
import { prepararPanel } from '../../../src/runtime/dialogos/panel';
import { escribir, porId } from '../../../src/runtime/elementos';
import type { Alumno } from './datos';

const poner = (lugar: string, ...datos: (readonly [string, string])[]) =>
  render(html`<dl>${datos.map(([nombre, valor]) => dato(nombre, valor || '—', 'py-2'))}</dl>`, porId(lugar));

export function verDetalle({ nombre, control, curp, clase, nombreTurno, tutor, telefono, correo, domicilio }: Alumno) {
  escribir('detalle-titulo', nombre);
  poner('detalle-datos', ['No. control', control], ['CURP', curp], ['Grado y grupo', clase], ['Turno', nombreTurno]);
  poner('detalle-contacto', ['Tutor', tutor], ['Teléfono', telefono], ['Correo', correo], ['Domicilio', domicilio]);
  prepararPanel('detalle').abrir();
}
