import { campo, escribir, mostrar, porId } from '../../runtime/elementos';
import type { Alumno } from '../comun/datos/registro-alumno';

function irAPaso(paso: 1 | 2): void {
  const [primera, segunda] = [porId('pildora-1'), porId('pildora-2')];
  mostrar(paso === 1, 'paso-1');
  mostrar(paso === 2, 'paso-2');
  primera.toggleAttribute('data-hecho', paso === 2);
  (paso === 1 ? primera : segunda).setAttribute('aria-current', 'step');
  (paso === 1 ? segunda : primera).removeAttribute('aria-current');
}

export function volverABuscar(): void {
  irAPaso(1);
  campo('busqueda').focus();
}

export function seguirCon({ nombre, control, grado, grupo, turno, curp }: Alumno): void {
  const datos = { nombre, control, grado, grupo, turno, curp };
  for (const [dato, valor] of Object.entries(datos)) escribir(`alumno-${dato}`, valor || '—');
  irAPaso(2);
  campo('email').focus();
}
