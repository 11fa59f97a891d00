import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import type { Contestacion } from '../../../runtime/peticiones/pedir';

interface Despacho {
  /** While it runs. */
  mientras: string;
  enviar: () => Promise<Contestacion>;
  /** The server has it: what was written for it is done with. */
  alEnviarse?: () => void;
  hecho: { titulo: string; texto?: string };
  /** Where the server refuses without a reason. */
  siSeNiega: string;
  /** A refusal that is nobody's fault: "Atención" in place of "Error". */
  leve?: boolean;
  sinRed: string;
}

/** Has the server tell people something, and shows how that went. */
export async function despachar({
  mientras,
  enviar,
  alEnviarse,
  hecho,
  siSeNiega,
  leve,
  sinRed,
}: Despacho): Promise<void> {
  const terminar = mostrarEspera(mientras);
  const contestacion = await enviar().catch((error) => console.warn(`[Monitoreo] ${sinRed}`, error));
  terminar();
  if (!contestacion) {
    await abrirDialogo({ icono: 'error', titulo: 'Error', texto: sinRed });
    return;
  }
  const { aceptada, mensaje } = contestacion;
  if (aceptada) alEnviarse?.();
  if (aceptada) await abrirDialogo({ icono: 'success', titulo: hecho.titulo, texto: mensaje || hecho.texto });
  else
    await abrirDialogo({
      icono: leve ? 'warning' : 'error',
      titulo: leve ? 'Atención' : 'Error',
      texto: mensaje || siSeNiega,
    });
}
