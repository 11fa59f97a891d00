import { escribir } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';

const hora = formatoDeFecha('hh:mm:ss a.m.');

export function iniciarReloj(): void {
  const marcar = () => !document.hidden && escribir('label-reloj-vivo', hora(new Date()));
  marcar();
  setInterval(marcar, 1000);
}
