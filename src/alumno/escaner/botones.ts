import { escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { soloLaUltima } from '../../runtime/la-ultima';
import { type EstadoHoy, type Movimiento, pedirEstadoHoy, registrosEnEspera } from '../comun/datos/asistencias';

/** State of one of the two buttons. Without a reason against it, it can be pressed. */
export interface Boton {
  motivo?: string;
  insignia?: string;
  /** The check-in is still on the phone. */
  guardada?: boolean;
}
type Botones = Record<Movimiento, Boton>;

/** Times of today's check-ins that wait on the phone. */
export type Guardadas = Partial<Record<Movimiento, string>>;

const LIBRE: Boton = {};
const guardada = (motivo: string, hora: string): Boton => ({
  motivo,
  insignia: `⚡ Guardada offline: ${hora}`,
  guardada: true,
});
const registrada = (hora: string) => (hora ? `Registrada: ${hora}` : 'Ya registrada');

/** Disables the buttons of check-ins that wait on the phone. A waiting entry frees the exit. */
export function conGuardadas(botones: Botones, horas: Guardadas): Botones {
  const sinGuardar = (boton: Boton) => (boton.guardada ? LIBRE : boton);
  const salida = horas.ENTRADA ? LIBRE : sinGuardar(botones.SALIDA);
  return {
    ENTRADA: horas.ENTRADA ? guardada('Entrada guardada offline', horas.ENTRADA) : sinGuardar(botones.ENTRADA),
    SALIDA: horas.SALIDA ? guardada('Salida guardada offline', horas.SALIDA) : salida,
  };
}

/** Sets the buttons by the school's check-ins of today, which count before those that wait on the phone. */
export function conEstadoHoy(botones: Botones, horas: Guardadas, hoy: EstadoHoy): Botones {
  const entrada = (): Boton => {
    if (hoy.tieneEntrada) return { motivo: 'Ya registraste tu entrada hoy', insignia: registrada(hoy.horaIngreso) };
    return horas.ENTRADA ? botones.ENTRADA : LIBRE;
  };
  const salida = (): Boton => {
    const insignia = hoy.tieneSalida ? registrada(hoy.horaSalida) : undefined;
    if (!hoy.tieneEntrada && !hoy.tieneEntradaPlantel)
      return {
        ...(horas.SALIDA && botones.SALIDA),
        ...(insignia && { insignia }),
        motivo: 'Primero debes marcar tu entrada',
      };
    if (hoy.tieneSalida) return { motivo: 'Ya registraste tu salida hoy', insignia };
    return horas.SALIDA ? botones.SALIDA : LIBRE;
  };
  return { ENTRADA: entrada(), SALIDA: salida() };
}

const IDS: Record<Movimiento, string> = { ENTRADA: 'btn-entrada', SALIDA: 'btn-salida' };

let botones: Botones = { ENTRADA: LIBRE, SALIDA: LIBRE };
/** Day of which the buttons tell. */
let dia = '';
/** Check-in that is being made. Meanwhile both buttons are disabled. */
let enCurso: Movimiento | undefined;

function dibujar() {
  for (const movimiento of ['ENTRADA', 'SALIDA'] as const) {
    const { motivo = '', insignia, guardada: enElTelefono = false } = botones[movimiento];
    const boton = porId(IDS[movimiento], HTMLButtonElement);
    boton.disabled = enCurso !== undefined || motivo !== '';
    boton.ariaBusy = String(enCurso === movimiento);
    boton.title = motivo;
    boton.querySelector('.badge-estado')?.remove();
    if (!insignia) continue;
    const linea = document.createElement('span');
    linea.className = `badge-estado${enElTelefono ? ' is-warn' : ''}`;
    linea.textContent = insignia;
    boton.lastElementChild?.append(linea);
  }
  const { motivo = '', insignia } = botones.SALIDA;
  escribir('motivo-salida', insignia ? '' : motivo);
}

export function ocuparBotones(movimiento?: Movimiento): void {
  enCurso = movimiento;
  dibujar();
}

/** Gives the times of today's check-ins that wait on the phone, without those that the school refused. */
function guardadasHoy(): Guardadas {
  const hoy = enLaEscuela().toDateString();
  const deHoy = registrosEnEspera().filter(
    ({ negativa, timestampEscaneo }) => !negativa && enLaEscuela(Date.parse(timestampEscaneo)).toDateString() === hoy,
  );
  const horaDe = (buscado: Movimiento) =>
    deHoy.find(({ tipoMovimiento }) => tipoMovimiento === buscado)?.horaFormateada;
  return { ENTRADA: horaDe('ENTRADA'), SALIDA: horaDe('SALIDA') };
}

async function preguntarHoy(): Promise<EstadoHoy | undefined> {
  try {
    return await pedirEstadoHoy();
  } catch (error) {
    console.warn('[Escáner] No se pudo leer el estado de hoy:', error);
    return undefined;
  }
}

/** Tells whether the page is from another day: phones keep it overnight. */
export const esOtroDia = (): boolean => dia !== enLaEscuela().toDateString();

/** Frees both buttons on a new day. */
function empezarElDia(): void {
  if (esOtroDia()) botones = { ENTRADA: LIBRE, SALIDA: LIBRE };
  dia = enLaEscuela().toDateString();
}

const preguntar = soloLaUltima();

/** Brings both buttons up to date: at once from the phone, then from the school. */
export async function actualizarEstadoBotones(): Promise<void> {
  const esLaUltima = preguntar();
  empezarElDia();
  botones = conGuardadas(botones, guardadasHoy());
  dibujar();
  const hoy = navigator.onLine ? await preguntarHoy() : undefined;
  if (!hoy || !esLaUltima()) return;
  botones = conEstadoHoy(botones, guardadasHoy(), hoy);
  dibujar();
}
