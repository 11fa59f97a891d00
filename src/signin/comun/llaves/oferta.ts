import type { TemplateResult } from 'lit-html';
import { abrirDialogo, type OpcionesDialogo } from '../../../runtime/avisos/dialogo';
import { leerAntesDeContestar } from '../../../runtime/avisos/leer-antes';
import { conEspera, dibujar } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, escribir } from '../../../runtime/elementos';
import type { Pedir } from '../pedir';
import { type Desenlace, type Vinculacion, vincularLlave } from './vincular';

/** Texts with which a page offers a key and tells the outcome. An outcome without a notice passes in silence. */
export interface PaginaConOferta extends Omit<Vinculacion, 'token' | 'sessionId'> {
  textos: { titulo: string; descripcion: TemplateResult; crear: string };
  avisos: Partial<Record<Desenlace, (mensaje: string) => OpcionesDialogo>>;
}

type SesionAbierta = Pick<Vinculacion, 'token' | 'sessionId'>;

interface Oferta {
  pagina: PaginaConOferta;
  sesion: SesionAbierta;
  terminar: () => void;
}

/** Takes charge of the page's key offer. Gives what opens it, and waits until the person has skipped or finished it. */
export function prepararOferta(pedir: Pedir) {
  const crear = botonPorId('webauthn-register-btn');
  let actual: Oferta | undefined;
  // Closing the offer goes on at once, also while a server that does not answer is still being asked.
  const panel = prepararPanel('webauthn-prompt-modal', () => {
    actual?.terminar();
    actual = undefined;
  });

  async function vincular() {
    const oferta = actual;
    if (!oferta) return;
    const { pagina, sesion, terminar } = oferta;
    const { desenlace, mensaje } = await vincularLlave(pedir, { ...pagina, ...sesion });
    if (oferta !== actual) return;
    actual = undefined;
    panel.cerrar();
    const aviso = pagina.avisos[desenlace]?.(mensaje);
    if (aviso) await abrirDialogo({ ...aviso, sigueEnOtroSitio: true });
    terminar();
  }

  crear.addEventListener('click', () => void conEspera(crear, 'Iniciando sensor biométrico...', vincular));

  return (pagina: PaginaConOferta, sesion: SesionAbierta): Promise<void> => {
    escribir('webauthn-prompt-modal-titulo', pagina.textos.titulo);
    dibujar('webauthn-prompt-description', pagina.textos.descripcion);
    escribir('webauthn-register-btn', pagina.textos.crear);
    panel.abrir();
    crear.focus();
    leerAntesDeContestar(crear);
    return new Promise((terminar) => {
      actual = { pagina, sesion, terminar };
    });
  };
}
