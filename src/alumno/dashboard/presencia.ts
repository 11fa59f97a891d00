// Has the student marked present without a code: by Bluetooth or NFC, to the teacher's phone.
import { html } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { abrirDialogo, abrirDialogoEnSuTurno, abrirResultado } from '../../runtime/avisos/dialogo';
import { type Panel, prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearHoraCorta } from '../../runtime/formato/hora';
import { cambiarIcono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { type ClasePresente, idDeClase } from '../comun/baliza';
import { perfilGuardado } from '../comun/datos/perfil';
import { explicarTelefonoAjeno } from '../comun/telefono-ajeno';
import type { Modo, SucesosDePresencia } from '../presencia/oyentes';
import { refrescarAsistencia } from './carga';
import { claseActiva, claseConId, clases } from './dibujo';
import { delDocente, oirEnVivo } from './en-vivo';
import { type Clase, sigueHoy } from './estado';

const ESCANER = '/alumnos/escaner.html';
const PARA_LEERLO_MS = 1200;

const MODOS = ['ble', 'nfc'] as const;

interface Via {
  panel: string;
  icono: Icono;
  estado: string;
  sinClase: string;
  sinLlave: string;
  sinAntena: string;
  /** Text in place of `sinLlave`, when the way was chosen in the class's dialog. */
  cancelada: string;
}

const VIAS: Record<Modo, Via> = {
  ble: {
    panel: 'modal-ble-asistencia',
    icono: 'bluetooth',
    estado: 'Transmitiendo...',
    sinClase: 'No tienes una clase asignada para activar el radar de presencia.',
    sinLlave:
      'Debes autorizar con tu huella, Face ID o PIN de pantalla para habilitar la transmisión de presencia Bluetooth.',
    sinAntena: 'Bluetooth no disponible',
    cancelada: 'Verificación cancelada. La transmisión Bluetooth no fue iniciada.',
  },
  nfc: {
    panel: 'modal-nfc-asistencia',
    icono: 'nfc',
    estado: 'Activa y esperando contacto',
    sinClase: 'No tienes una clase asignada para el pase de lista NFC.',
    sinLlave: 'Debes autorizar con tu huella, Face ID o PIN de pantalla para encender la antena NFC de asistencia.',
    sinAntena: 'NFC no disponible',
    cancelada: 'Verificación cancelada. La antena NFC no fue activada.',
  },
};

/** Prepares a panel. Closing it ends the transmission, unless the teacher has confirmed it already. */
const panelDe = (modo: Modo): Panel =>
  prepararPanel(VIAS[modo].panel, () => {
    const motor = window.TesmorStudentAttendance;
    if (motor?.activeMode === modo && !motor.isConfirmed) motor.stopAll();
  });

/** Says what to do in a browser, which can't confirm who holds the phone: trying again would not help. */
const enNavegador = () =>
  window.TesmorBiometrics?.isNative()
    ? ''
    : html`<p class="mt-3">Esto solo funciona en la app. En el navegador, escanea el código QR del aula.</p>`;

async function iniciar(modo: Modo, clase: Clase) {
  const motor = window.TesmorStudentAttendance;
  const { id, control, curp, nombre } = perfilGuardado() ?? {};
  const alumno = { id, nroControl: control, curp, nombre };
  const presente = { Id_Horario_Clase: clase.id };
  return modo === 'ble'
    ? motor?.startBlePresence(presente, alumno, { sinLlamar: !sigueHoy(clase, enLaEscuela()) })
    : motor?.startNfcContact(presente, alumno);
}

/** Says why the transmission did not start, if it didn't. */
async function explicar(
  modo: Modo,
  resultado: Awaited<ReturnType<typeof iniciar>>,
  sinLlave = VIAS[modo].sinLlave,
): Promise<void> {
  if (resultado?.success !== false) return;
  if (resultado.sinExplicar) await explicarTelefonoAjeno();
  if (resultado.reason === 'RADIO_UNAVAILABLE')
    await abrirResultado({
      icono: 'warning',
      titulo: VIAS[modo].sinAntena,
      texto: resultado.message,
      confirmar: 'Entendido',
    });
  if (resultado.reason === 'BIOMETRIC_REJECTED')
    await abrirResultado({
      icono: 'warning',
      titulo: 'Llave biométrica requerida',
      contenido: html`<p>${sinLlave}</p>${enNavegador()}`,
      confirmar: 'Entendido',
    });
}

const YA_ESTA = ['PRESENTE', 'ASISTENCIA'];

/** Starts for the class that is on or comes next; without one today, for the first of the week. */
export async function iniciarEnLaClaseActiva(modo: Modo): Promise<void> {
  const pulsado = botonPorId(`btn-activar-${modo}-clase`);
  const clase = claseActiva() ?? clases()[0];
  if (!clase) await abrirDialogo({ icono: 'info', titulo: 'Sin clases registradas', texto: VIAS[modo].sinClase });
  else if (YA_ESTA.includes(clase.marca))
    await abrirDialogo({
      icono: 'success',
      titulo: '¡Asistencia confirmada!',
      texto: `Tu presencia en ${clase.materia || 'esta materia'} ya se encuentra registrada para la sesión de hoy.`,
      confirmar: 'Entendido',
    });
  else {
    pulsado.disabled = true;
    pulsado.ariaBusy = 'true';
    const resultado = await iniciar(modo, clase).finally(() => {
      pulsado.disabled = false;
      pulsado.ariaBusy = null;
    });
    await explicar(modo, resultado);
  }
}

export async function mostrarModalOpcionesAsistencia(clase: Clase): Promise<void> {
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'question',
    titulo: clase.materia || 'Clase',
    contenido: html`
      <p>Docente: ${clase.profesor || 'Asignado'}</p><p>Horario: ${clase.inicio} - ${clase.fin}</p>
      <p class="mt-3 text-sm text-ink-2">Se solicitará tu llave biométrica antes de iniciar la transmisión.</p>`,
    confirmar: 'Bluetooth',
    alternativa: 'Contacto NFC',
    cancelar: 'Cancelar',
  });
  if (confirmado) await explicar('ble', await iniciar('ble', clase), VIAS.ble.cancelada);
  else if (alternativa) await explicar('nfc', await iniciar('nfc', clase), VIAS.nfc.cancelada);
}

export function irAlEscaner(): void {
  const activa = claseActiva();
  location.href = activa ? `${ESCANER}?idClase=${encodeURIComponent(activa.id)}` : ESCANER;
}

const materiaDe = (clase: ClasePresente = {}) => claseConId(idDeClase(clase))?.materia;

let cierre: ReturnType<typeof setTimeout> | undefined;

function decirEnPanel(modo: Modo, estado: string, listo = false): void {
  escribir(`${modo}-estado`, estado);
  cambiarIcono(porId(`${modo}-icono`), listo ? 'check_circle' : VIAS[modo].icono);
  porId(`${modo}-icono`).classList.toggle('text-ok', listo);
}

/** Shows in the panels what the engine does. It starts by itself when this phone has just been authorised. */
function alCambiar({ mode, status, beaconName, clase }: SucesosDePresencia['statusChange']): unknown {
  if (status === 'timeout') return ofrecerCodigo();
  if (status === 'stopped') return panelDe(mode).cerrar();
  clearTimeout(cierre);
  escribir(`${mode}-credencial`, beaconName || perfilGuardado()?.control || '—');
  escribir(`${mode}-materia`, materiaDe(clase) || 'Clase activa');
  decirEnPanel(mode, VIAS[mode].estado);
  panelDe(mode).abrir();
}

async function ofrecerCodigo(): Promise<void> {
  const { confirmado } = await abrirDialogo({
    icono: 'warning',
    titulo: 'Tiempo de espera agotado',
    texto:
      'El radar del docente no detectó tu dispositivo en este lapso. Puedes reintentar o escanear el código QR de clase.',
    confirmar: 'Escanear QR',
    cancelar: 'Cerrar',
  });
  if (confirmado) irAlEscaner();
}

/** Tells the student that they are marked. Mode `HARDWARE` is an event's: class and figures are up to date already. */
function alConfirmar({ mode, estado, hora, clase }: SucesosDePresencia['confirmed']): void {
  const propia = mode === 'HARDWARE' ? undefined : clase;
  const aLas = hora || formatearHoraCorta(enLaEscuela());
  if (mode !== 'HARDWARE') {
    decirEnPanel(mode, '¡Confirmado por el docente!', true);
    void refrescarAsistencia();
  }
  if (propia) oirEnVivo(String(idDeClase(propia)), { marca: (estado || 'PRESENTE').toUpperCase(), hora: aLas });
  cierre = setTimeout(() => {
    for (const modo of MODOS) panelDe(modo).cerrar();
    void abrirDialogoEnSuTurno({
      icono: 'success',
      titulo: '¡Presencia confirmada!',
      contenido: html`<p>Tu asistencia en <b>${materiaDe(propia) || 'tu clase'}</b> fue registrada a las ${aLas}.</p>
        <p class="mt-3">${insignia('Verificación completada', 'ok', 'verified')}</p>`,
      cierraEn: 3500,
    });
  }, PARA_LEERLO_MS);
}

export function escucharPresencia(): void {
  const motor = window.TesmorStudentAttendance;
  motor?.on('statusChange', alCambiar);
  motor?.on('confirmed', alConfirmar);
  motor?.on('sesionDocenteChange', ({ sesionDocente, clase = {} }) => {
    if (sesionDocente) oirEnVivo(String(idDeClase(clase)), delDocente(sesionDocente));
  });
}
