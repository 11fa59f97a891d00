import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import { soloLaUltima } from '../../runtime/la-ultima';
import { abrirPestana } from '../../runtime/pestanas';
import { type Prestador, pedirResumen, type ResumenDeServicio } from '../comun/datos/servicio-social';
import { contarDependencias, resumir } from './situacion';

let resumen: Partial<ResumenDeServicio> = {};
let padron: readonly Prestador[] | undefined;

/** Writes the figures. One that neither answer has told stays a dash. */
function dibujar() {
  const delPadron = padron ? resumir(padron) : undefined;
  const cifra = (cual: keyof ResumenDeServicio) => {
    const valor = resumen[cual] ?? delPadron?.[cual];
    return valor === undefined ? '—' : escribirCifra(valor);
  };
  escribir('stat-ss-alumnos', cifra('alumnos'));
  escribir('stat-ss-horas', `${cifra('horas')} hrs`);
  escribir('stat-ss-listos', cifra('listos'));
  escribir('stat-ss-liberados', cifra('liberados'));
  if (padron) escribir('stat-ss-dependencias', contarDependencias(padron));
}

export function contarPadron(recibido: readonly Prestador[]): void {
  padron = recibido;
  dibujar();
}

const preguntar = soloLaUltima();

export async function cargarCifras(): Promise<void> {
  const esLaUltima = preguntar();
  const llegado = await pedirResumen().catch((error) => {
    console.warn('[ServicioSocial] Error consultando métricas:', error);
    return {};
  });
  if (!esLaUltima()) return;
  resumen = llegado;
  dibujar();
}

const ESTATUS = { 'card-ss-todos': '', 'card-ss-listos': 'LISTOS', 'card-ss-liberados': 'LIBERADO' };

/** Lets three of the figures show whom they count. */
export function escucharCifras(): void {
  for (const [tarjeta, estatus] of Object.entries(ESTATUS))
    botonPorId(tarjeta).addEventListener('click', () => {
      abrirPestana('view-padron-ss-section');
      porId('estatus-ss').querySelector<HTMLInputElement>(`[value="${estatus}"]`)?.click();
    });
}
