import { pedirCodigo } from '../../runtime/datos/codigos-qr';
import { escribir, porId } from '../../runtime/elementos';
import { textoElegido } from '../../runtime/formulario/texto-elegido';
import type { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { proyectarQr } from '../../runtime/proyector-qr/proyectar';
import type { PuntoAcceso } from '../../runtime/tipos/asistencia';
import type { ClaseAbierta } from '../comun/datos/clases-abiertas';
import { claseElegida, hayClases, sigueAbierta } from './clases';
import { esDeClase } from './puntos';

const REVISION_MS = 30_000;
const CLASE_CERRADA = 'La clase fue cerrada. Proyección detenida.';

/** Projection under way: aborting this ends it. */
let corrida: AbortController | undefined;

const listaDePuntos = () => porId('select-punto', HTMLSelectElement);
export const puntoElegido = () => listaDePuntos().value as PuntoAcceso;

export const estaProyectando = (): boolean => corrida !== undefined;

/** Projects the code of what is chosen until somebody or something ends it. `periodo` is how long each code stays. */
export async function iniciarProyeccion(periodo: Promise<number>): Promise<void> {
  const punto = puntoElegido();
  const clase = esDeClase(punto) ? claseElegida() : undefined;
  if (esDeClase(punto) && !clase) return decirMotivo('Seleccione una clase activa antes de iniciar.');

  corrida = new AbortController();
  const { signal: fin } = corrida;
  mostrarProyeccion(clase);
  mantenerPantallaEncendida(fin);
  const segundos = await periodo;
  if (fin.aborted) return;
  if (clase) vigilar(clase, fin);
  proyectarQr({
    fin,
    segundos,
    codigo: porId('codigo'),
    cuenta: porId('time-left'),
    barra: porId('progress-fill'),
    pedir: () => pedirCodigo(punto, clase?.idHorarioClase),
    async alFallar(negativa) {
      console.warn('[Proyector QR] Sin código:', negativa);
      const seCerro = clase && !(await sigueAbierta(clase));
      if (!fin.aborted) detenerProyeccion(seCerro ? CLASE_CERRADA : `Fallo al generar QR: ${motivoDe(negativa)}`);
    },
  });
}

/** Ends the projection. Where nobody wanted that, the reason stays on the screen. */
export function detenerProyeccion(motivo = ''): void {
  corrida?.abort();
  corrida = undefined;
  mostrarReposo();
  escribir('status-text', 'Proyección detenida.');
  if (motivo) decirMotivo(motivo);
}

/** Ends the projection once the teacher has closed the class. */
function vigilar(clase: ClaseAbierta, fin: AbortSignal): void {
  const reloj = setInterval(async () => {
    if (!document.hidden && !(await sigueAbierta(clase)) && !fin.aborted) detenerProyeccion(CLASE_CERRADA);
  }, REVISION_MS);
  fin.addEventListener('abort', () => clearInterval(reloj), { once: true });
}

const motivoDe = ({ message, estado }: PeticionRechazada): string =>
  message || (estado < 400 ? 'Token inválido' : `Error HTTP ${estado}`);

function ponerEstado(estado: 'reposo' | 'proyectando' | 'pausa'): void {
  porId('proyector').dataset.estado = estado;
  porId('btn-iniciar').classList.toggle('is-primary', estado !== 'proyectando');
}

function mostrarProyeccion(clase?: ClaseAbierta): void {
  const nombre = textoElegido('select-punto');
  ponerEstado('proyectando');
  listaDePuntos().disabled = true;
  porId('select-clase', HTMLSelectElement).disabled = true;
  escribir('error-alert', '');
  escribir('status-text', clase ? `${nombre} — ${clase.materia || clase.label}` : nombre);
  escribir('class-badge', clase ? `${clase.materia} — Prof. ${clase.profesor}` : '');
}

function mostrarReposo(): void {
  ponerEstado('reposo');
  listaDePuntos().disabled = false;
  porId('select-clase', HTMLSelectElement).disabled = !hayClases();
  porId('codigo').replaceChildren();
  escribir('class-badge', '');
}

function decirMotivo(motivo: string): void {
  ponerEstado('pausa');
  escribir('error-alert', motivo);
}
