import { escribir, porId } from '../../../runtime/elementos';
import { inicialesDe } from '../../../runtime/formato/texto';

export interface Lectura {
  id: string;
  nombre: string;
  matricula: string;
  /** `HH:MM` */
  hora: string;
}

const VISIBLE_MS = 2800;

let espera: ReturnType<typeof setTimeout> | undefined;

/** Shows the student for a moment, with the state of the mark. */
export function mostrarTarjeta({ nombre, matricula, hora }: Lectura, estado: string, tono = ''): void {
  escribir('match-avatar-text', inicialesDe(nombre, 'AL'));
  escribir('match-nombre', nombre);
  escribir('match-matricula', matricula);
  escribir('match-hora', hora);
  escribir('match-status', estado);
  porId('match-status').className = `tesmor-badge ${tono}`;
  const tarjeta = porId('narel-match-toast');
  tarjeta.classList.add('show');
  clearTimeout(espera);
  espera = setTimeout(() => tarjeta.classList.remove('show'), VISIBLE_MS);
}
