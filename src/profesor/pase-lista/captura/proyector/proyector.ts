// Shows the open class's entry code on the room's projector. Students scan it with their phones.
import { abrirDialogo } from '../../../../runtime/avisos/dialogo';
import { pedirCodigo } from '../../../../runtime/datos/codigos-qr';
import { prepararPanel } from '../../../../runtime/dialogos/panel';
import { escribir, mostrar, porId } from '../../../../runtime/elementos';
import { decirGrupo } from '../../../../runtime/formato/grado';
import { SIN_HORA } from '../../../../runtime/formato/hora';
import type { PeticionRechazada } from '../../../../runtime/peticiones/contestacion';
import { ofrecerPantallaCompleta, salirDePantallaCompleta } from '../../../../runtime/plataforma/pantalla-completa';
import { mantenerPantallaEncendida } from '../../../../runtime/plataforma/pantalla-encendida';
import { proyectarQr } from '../../../../runtime/proyector-qr/proyectar';
import { textoHorario } from '../../../comun/datos/clases';
import { enviarLoPendiente } from '../../../comun/lo-pendiente';
import { state } from '../../estado';
import { ponerseAlDia } from '../../recarga';
import { type Sesion, sesionAbierta } from '../../sesion';

const ID = 'modal-proyector-qr-aula';
const SEGUNDOS_POR_CODIGO = 15;

/** Ends when the projection does. */
let corrida: AbortController | undefined;
/**
 * Set by each projection and called by the button that asks for a new code. Until the first
 * projection it is undefined, and the button does nothing.
 */
let renovar: (() => Promise<void>) | undefined;

/**
 * Fills in the panel's texts for the class. Without a group the subject stands alone, and a single
 * `SIN_HORA` is enough for "En curso", since a schedule needs both its start and its end.
 */
function presentar({ clase }: Sesion): void {
  const { materia, grupo, inicio, fin } = clase;
  escribir('qr-modal-clase-info', grupo ? `${materia} • ${decirGrupo(grupo)}` : materia);
  escribir('qr-modal-profesor', state.profesorNombre || 'Docente titular');
  escribir('qr-modal-horario', [inicio, fin].includes(SIN_HORA) ? 'En curso' : textoHorario(clase));
}

/**
 * Tells why no code came. The refusal's own message goes first. Without one, a status below 400
 * means that the reply itself was of no use: 200 gives "Respuesta inválida del servidor QR", and
 * 503 gives "HTTP 503".
 */
function mostrarFallo(negativa: PeticionRechazada): void {
  console.warn('[Pase de lista] Sin código QR:', negativa);
  const { message, estado } = negativa;
  const motivo = message || (estado < 400 ? 'Respuesta inválida del servidor QR' : `HTTP ${estado}`);
  escribir('qr-modal-error-alert', `No fue posible generar el código QR: ${motivo}`);
  mostrar(true, 'qr-modal-error-alert');
}

export function abrirProyectorQrAula(): void {
  const sesion = sesionAbierta();
  if (!sesion) {
    void abrirDialogo({
      icono: 'info',
      titulo: 'Selecciona una clase',
      texto: 'Debes seleccionar una clase en el pase de lista para proyectar su código QR de asistencia.',
    });
    return;
  }
  // Comes before the calls below, which take its signal: one abort then reaches both the
  // projection and the hold on the screen.
  corrida = new AbortController();
  presentar(sesion);
  // Takes away what an earlier projection drew, which could be another class's code, before the
  // panel opens.
  porId('qrcode-proyector-aula').replaceChildren();
  prepararPanel(ID).abrir();
  mantenerPantallaEncendida(corrida.signal);
  renovar = proyectarQr({
    fin: corrida.signal,
    codigo: porId('qrcode-proyector-aula'),
    cuenta: porId('qr-modal-countdown'),
    barra: porId('qr-modal-progress-bar'),
    segundos: SEGUNDOS_POR_CODIGO,
    // Keeps to the `sesion` taken at the opening, so the code belongs to the class that the panel
    // names. The last failure is hidden before anything is awaited.
    async pedir() {
      mostrar(false, 'qr-modal-error-alert');
      if (state.estadoActivacion?.es_offline) await enviarLoPendiente(); // only an open class has a code
      return pedirCodigo('ENTRADA_CLASE', sesion.idClase);
    },
    alFallar: mostrarFallo,
  });
}

function cerrarProyectorQrAula(): void {
  corrida?.abort();
  void salirDePantallaCompleta();
  void ponerseAlDia();
}

export function prepararProyector(): void {
  prepararPanel(ID, cerrarProyectorQrAula);
  porId('btn-qr-modal-regenerar').addEventListener('click', () => renovar?.());
  ofrecerPantallaCompleta('btn-qr-modal-fullscreen', porId('modal-proyector-qr-card'));
}
