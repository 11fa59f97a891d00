import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { esperar } from '../../../runtime/esperar';
import { icono } from '../../../runtime/icono';
import {
  canalEscritorio,
  enviarAlEscritorio,
  escucharEscritorio,
  type MensajesDelEscritorio,
} from '../../../runtime/plataforma/escritorio';
import { marcarAlumno } from './marcar';

/** The reader's answer to a cancelled reading comes within this time, or never. */
const REZAGO_MS = 1500;

/**
 * Fulfilled once a cancelled reading can't be answered any more. Answers don't say whose finger was read: Ana's reading
 * is cancelled, Luis's begins, and the late answer to hers would mark him.
 */
let lectorLibre = Promise.resolve<unknown>(undefined);

type Resultado = MensajesDelEscritorio['BIO_RESULT'];

function esperarResultado() {
  let dejarDeEscuchar = () => {};
  const resultado = new Promise<Resultado>((llega) => {
    dejarDeEscuchar = escucharEscritorio('BIO_RESULT', llega);
  });
  return { resultado, dejarDeEscuchar };
}

function mostrarResultado(idAlumnado: string, { success, mensaje }: Resultado) {
  if (!success) {
    void abrirDialogo({
      icono: 'error',
      titulo: 'Huella rechazada',
      texto: mensaje || 'No se reconoció la huella o no pertenece al alumno.',
    });
    return;
  }
  const cuenta = marcarAlumno(idAlumnado, 'PRESENTE');
  void abrirDialogo({
    icono: cuenta ? 'success' : 'warning',
    titulo: 'Huella verificada',
    texto: cuenta ? 'Se ha registrado la asistencia correctamente.' : 'La asistencia no se registró.',
    confirmar: false,
    cierraEn: 2000,
  });
}

/** Has the Windows app read a student's finger, and marks him as present if it is his. */
export async function leerHuella(idAlumnado: string): Promise<void> {
  if (!canalEscritorio()) return mostrarNotificacion('Solo disponible en la aplicación de Escritorio', 'warning');
  const cancelada = abrirDialogo({
    icono: 'info',
    titulo: 'Escaneando huella',
    contenido: html`
      <p>Por favor, indique al alumno que coloque su dedo en el lector biométrico...</p>
      <p class="mt-4 flex justify-center text-3xl *:animate-spin">${icono('sync')}</p>`,
    confirmar: false,
    cancelar: 'Cancelar',
    fijo: 'salvo Escape',
  }).then(() => undefined);
  const empieza = await Promise.race([lectorLibre.then(() => true), cancelada]);
  if (!empieza) return;
  const { resultado, dejarDeEscuchar } = esperarResultado();
  enviarAlEscritorio({ accion: 'BIO_START_CAPTURE', alumnoId: idAlumnado, numeroHuella: 1 });
  const respuesta = await Promise.race([resultado, cancelada]);
  if (respuesta) {
    dejarDeEscuchar();
    mostrarResultado(idAlumnado, respuesta);
    return;
  }
  enviarAlEscritorio({ accion: 'BIO_STOP_CAPTURE' });
  const rezago = esperar(REZAGO_MS);
  lectorLibre = Promise.race([resultado, rezago]).finally(dejarDeEscuchar);
}
