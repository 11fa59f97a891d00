import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { pedirCodigo, pedirPeriodo } from '../../../runtime/datos/codigos-qr';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { salirDePantallaCompleta } from '../../../runtime/plataforma/pantalla-completa';
import { mantenerPantallaEncendida } from '../../../runtime/plataforma/pantalla-encendida';
import { proyectarQr } from '../../../runtime/proyector-qr/proyectar';
import type { PuntoAcceso } from '../../../runtime/tipos/asistencia';
import { type Clase, nombreDe } from '../clase';
import { abrirClase, buscarClase, hayClases } from '../clases';
import { vigilarClase } from './vigilancia';

const SIN_CODIGO = 'Error al conectar con el servidor para generar el código QR.';

/** Ends the projection; there while it starts or runs. */
let corrida: AbortController | undefined;

export const estaProyectando = (): boolean => corrida !== undefined;

/** Opens the chosen class and projects its code. `alTerminarLaClase` is called when the class itself ends that. */
export async function iniciarProyeccion(alTerminarLaClase: () => void): Promise<void> {
  const clase = buscarClase(porId('select-clase', HTMLSelectElement).value);
  if (corrida || !clase) return;
  corrida = new AbortController();
  const { signal: fin } = corrida;
  mostrarProyeccion(clase);
  mantenerPantallaEncendida(fin);
  let abierta = false;
  let negativa: string | undefined;
  const abrir = async () => {
    negativa = await abrirClase(clase.id);
    abierta = true;
  };
  const [segundos] = await Promise.all([pedirPeriodo(), abrir().catch(console.warn)]);
  if (fin.aborted) return;

  const revisar = vigilarClase(clase, fin, {
    alSeguir() {
      negativa = undefined;
    },
    alTerminar(aviso) {
      if (!abierta) return;
      detenerProyeccion();
      void abrirDialogo({ icono: 'info', ...(negativa ? { titulo: 'Clase sin activar', texto: negativa } : aviso) });
      alTerminarLaClase();
    },
  });
  const puntoAcceso = porId('select-punto', HTMLSelectElement).value as PuntoAcceso;
  proyectarQr({
    fin,
    segundos,
    codigo: porId('codigo-proyectado'),
    cuenta: porId('time-left'),
    barra: porId('progress-fill'),
    async pedir() {
      if (!abierta) await abrir();
      return pedirCodigo(puntoAcceso, clase.id);
    },
    async alFallar(error) {
      console.warn('[Centro QR] Sin código:', error);
      if (!negativa && (await revisar())) return;
      if (fin.aborted) return;
      detenerProyeccion();
      mostrarError(negativa || SIN_CODIGO);
    },
  });
}

export function detenerProyeccion(): void {
  if (!corrida) return;
  corrida.abort();
  corrida = undefined;
  porId('codigo-proyectado').replaceChildren();
  void salirDePantallaCompleta();
  mostrarProyeccion();
}

function mostrarProyeccion(clase?: Clase): void {
  const proyecta = clase !== undefined;
  porId('panel-proyector-qr').classList.toggle('proyectando', proyecta);
  porId('select-punto', HTMLSelectElement).disabled = proyecta;
  porId('select-clase', HTMLSelectElement).disabled = proyecta || !hayClases();
  escribir('status-text', proyecta ? 'Proyectando QR en tiempo real.' : 'Proyección detenida.');
  escribir('class-badge', clase ? [nombreDe(clase), clase.profesor].filter(Boolean).join(' • ') : '');
  escribir('time-left', '');
  mostrar(false, 'error-alert');
}

function mostrarError(motivo: string): void {
  escribir('error-alert', motivo);
  mostrar(true, 'error-alert');
}
