import { escribir } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';

const hora = formatoDeFecha({ hour: '2-digit', minute: '2-digit', second: '2-digit', hourCycle: 'h12' });

export function iniciarReloj(): void {
  const marcar = () => !document.hidden && escribir('label-reloj-vivo', hora(new Date()));
  marcar();
  setInterval(marcar, 1000);
}
