import { html } from 'lit-html';
import { abrirDialogo, abrirDialogoEnSuTurno } from '../../runtime/avisos/dialogo';
import { pedir } from '../../runtime/peticiones/pedir';
import { vincularLlave } from '../../signin/comun/llaves/vincular';
import { abrirCredencial, aLaVista } from './candado';

declare global {
  interface Window {
    /** The student is being asked to link the phone. */
    _promptedVinculacionActive?: boolean;
  }
}

const OFRECER_TRAS_MS = 1000;

const VINCULADA: Partial<Record<string, Parameters<typeof abrirCredencial>[0]>> = {
  telefono: {
    titulo: '¡Llave de seguridad vinculada!',
    texto: 'Tu método de desbloqueo (Face ID, huella o PIN) ha sido configurado para tu credencial QR.',
  },
  llave: {
    titulo: '¡Llave digital vinculada!',
    texto: 'Tu sensor biométrico ha sido configurado para desbloquear tu credencial QR.',
  },
};

/** Links the device to the student, whose credential then opens. */
async function vincularBiometria(): Promise<void> {
  const { desenlace, mensaje } = await vincularLlave(pedir, {
    motivo: 'Confirma tu Face ID, huella o PIN para vincular tu credencial escolar TESMOR',
    sinOpciones: 'No se pudieron generar las opciones de registro biométrico.',
    rechazada: 'Fallo en la verificación de la llave.',
    seRecuerda: true,
  });
  const vinculada = VINCULADA[desenlace];
  if (vinculada) {
    if (await aLaVista()) abrirCredencial(vinculada);
    return;
  }
  const motivos: Partial<Record<string, string>> = {
    cancelada: 'Verificación cancelada.',
    repetida: 'Este dispositivo ya tiene una llave biométrica registrada para tu cuenta.',
  };
  await abrirDialogo({
    icono: 'error',
    titulo: 'Error de vinculación',
    texto: motivos[desenlace] || mensaje || 'No se pudo completar el registro de la llave biométrica.',
  });
}

/** Asks the student to link a key now: without one there is no credential. */
export async function exigirVinculo(): Promise<void> {
  if (window._promptedVinculacionActive) return;
  window._promptedVinculacionActive = true;
  const { confirmado } = await abrirDialogoEnSuTurno({
    icono: 'warning',
    titulo: 'Llave biométrica obligatoria',
    contenido: html`<p>Por seguridad institucional y antifraude, es <strong>estrictamente obligatorio</strong> vincular tu <strong>Face ID, huella o PIN</strong> antes de poder generar tu código QR de asistencia.</p>`,
    confirmar: 'Vincular llave ahora',
    fijo: true,
  });
  window._promptedVinculacionActive = false;
  if (confirmado) await vincularBiometria();
}

let ofrecido = false;

/** Offers once to link this device, which may hold no key of the student's. */
export function ofrecerVinculo(): void {
  if (ofrecido || !window.PublicKeyCredential) return;
  ofrecido = true;
  setTimeout(async () => {
    const { confirmado } = await abrirDialogoEnSuTurno({
      icono: 'info',
      titulo: 'Protege tu credencial QR',
      texto:
        'Vincula tu Face ID o huella dactilar para blindar tu pase de lista y registrar asistencia en un solo toque.',
      confirmar: 'Vincular Face ID o huella',
      cancelar: 'Más tarde',
    });
    if (confirmado) await vincularBiometria();
  }, OFRECER_TRAS_MS);
}
