import { esperar } from '../../runtime/esperar';
import { generarVistaPreviaPlan } from './plan';

/** While the body has it, the certificate prints alone; without it the plan does, where that is shown. */
const SOLO_CERTIFICADO = 'printing-certificate';

/** Time for the browser to draw what is printed. */
const DIBUJO_DEL_PLAN_MS = 300;
const DIBUJO_DEL_CERTIFICADO_MS = 150;

/** Not every browser says when it has printed. */
const PLAZO_DE_IMPRESION_MS = 1200;

export async function imprimirPlanMaestro(): Promise<void> {
  document.body.classList.remove(SOLO_CERTIFICADO);
  generarVistaPreviaPlan();
  await esperar(DIBUJO_DEL_PLAN_MS);
  window.print();
}

export async function imprimirCertificadoOficial(): Promise<void> {
  document.getElementById('certificateContainer')?.classList.remove('hidden');
  document.body.classList.add(SOLO_CERTIFICADO);
  const terminar = () => {
    document.body.classList.remove(SOLO_CERTIFICADO);
    removeEventListener('afterprint', terminar);
  };
  addEventListener('afterprint', terminar);
  await esperar(DIBUJO_DEL_CERTIFICADO_MS);
  window.print();
  await esperar(PLAZO_DE_IMPRESION_MS);
  terminar();
}
