import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { conMotivo } from '../../runtime/controles';
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { campoPorId, estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { type Datos, leerFormulario, ponerEnFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { soloLaUltima } from '../../runtime/la-ultima';
import { avisoDe } from '../../runtime/pendientes/aviso';
import type { Desenlace } from '../../runtime/pendientes/cola';
import { leerRegistro } from '../../runtime/registro';
import { type Falta, pedirFaltas, solicitarJustificacion } from '../comun/datos/justificaciones';
import { guardarPropio, leerPropio } from '../comun/datos-propios';
import { claveDelAlumno } from '../comun/sesion';
import { type Faltas, MANUAL, opcionesDe } from './fechas';

const AVISOS = {
  enviado: {
    icono: 'success',
    titulo: '¡Solicitud enviada!',
    texto: 'Tu justificante ha sido registrado y está en revisión.',
  },
  'sin conexión': {
    icono: 'info',
    titulo: 'Guardado en el dispositivo',
    texto:
      'Estás en modo sin conexión. Tu solicitud de justificante ha quedado guardada de forma segura y se enviará automáticamente al reconectarte.',
  },
  'sin respuesta': {
    icono: 'info',
    titulo: 'Guardado localmente',
    texto:
      'Ocurrió un fallo de red al contactar al servidor. La solicitud se guardó en el dispositivo y se enviará automáticamente al restablecerse la conexión.',
  },
} as const;

/** Gives the day that was chosen from the list, or the one that the student named. */
const diaDe = ({ fecha = '', manual = '' }: Datos) => (fecha === MANUAL ? manual : fecha);

/** Shows the field for another day with today in it, until somebody writes there. */
function pedirDiaManual(): void {
  const esManual = porId('fecha', HTMLSelectElement).value === MANUAL;
  if (esManual && !estaAbierto('fecha-manual')) campoPorId('manual').value ||= hoy();
  mostrar(esManual, 'fecha-manual');
}

/** Offers the days to choose from. The student's choice stays if it is still there; otherwise none is chosen. */
function ofrecer(faltas: Faltas): void {
  const lista = porId('fecha', HTMLSelectElement);
  const elegida = lista.selectedIndex > 0 ? lista.value : '';
  const opciones = opcionesDe(faltas).map(([valor, texto], lugar) =>
    Object.assign(new Option(texto, valor, lugar === 0, lugar === 0), { disabled: valor === '' }),
  );
  lista.replaceChildren(...opciones);
  if (elegida && opciones.some(({ value }) => value === elegida)) lista.value = elegida;
  pedirDiaManual();
}

const claveDeLaCopia = () => claveDelAlumno('tesmor_alumno_faltas_');

/** Gives the absences that the device remembers. An empty list counts as unknown: there may be some by now. */
function faltasRecordadas(): Falta[] | undefined {
  const copia = leerCopia<Falta[]>(claveDeLaCopia())?.datos;
  return copia?.length ? copia : undefined;
}

const preguntar = soloLaUltima();

/** Offers the absences that the school knows of. Until it answers the former list stays. */
export async function cargarFaltas(): Promise<void> {
  const esLaUltima = preguntar();
  try {
    const lista = await pedirFaltas();
    if (!esLaUltima()) return;
    guardarCopia(claveDeLaCopia(), lista);
    ofrecer({ lista });
  } catch (error) {
    console.warn('[Justificaciones] Sin la lista de faltas:', error);
    if (esLaUltima()) ofrecer({ lista: faltasRecordadas(), sinRespuesta: true });
  }
}

/** Keeps what is written on the device: phones short of memory close the page while the camera is open. */
function recordarLoEscrito(): void {
  ponerEnFormulario('solicitud', leerRegistro(leerPropio('borrador_justificacion')) ?? {});
  pedirDiaManual();
  porId('solicitud').addEventListener('input', () => {
    pedirDiaManual();
    guardarPropio('borrador_justificacion', JSON.stringify(leerFormulario('solicitud')));
  });
}

function vaciar(): void {
  porId('solicitud', HTMLFormElement).reset();
  mostrar(false, 'fecha-manual');
  pedirDiaManual();
  guardarPropio('borrador_justificacion', '');
}

async function revisarDia(datos: Datos): Promise<boolean> {
  if (diaDe(datos)) return true;
  window.TesmorBridge?.haptic('error');
  await abrirDialogo({
    icono: 'warning',
    titulo: 'Fecha requerida',
    texto: 'Por favor indica la fecha de inasistencia que deseas justificar.',
  });
  return false;
}

export function prepararSolicitud(alSolicitar: (desenlace: Desenlace) => unknown): void {
  ofrecer({ lista: faltasRecordadas() });
  void cargarFaltas();
  recordarLoEscrito();
  prepararFormulario('solicitud', {
    mientras: 'Enviando solicitud...',
    conserva: true,
    antes: revisarDia,
    async guardar(datos, { comprobante }) {
      const { motivo = '', detalle = '' } = datos;
      try {
        const { desenlace, mensaje } = await solicitarJustificacion(
          { fecha: diaDe(datos), motivo, detalle },
          comprobante as File,
        );
        window.TesmorBridge?.haptic(
          desenlace === 'enviado' || desenlace === 'sin conexión' ? 'success' : 'notification',
        );
        vaciar();
        void abrirDialogo({ ...avisoDe(AVISOS, desenlace), ...(mensaje && { texto: mensaje }) });
        alSolicitar(desenlace);
      } catch (error) {
        window.TesmorBridge?.haptic('error');
        throw conMotivo('Error al enviar', error);
      }
    },
  });
}
