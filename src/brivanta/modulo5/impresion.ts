import { aLoSumo } from '../../runtime/a-lo-sumo';
import { esperar } from '../../runtime/esperar';
import { nombrarImpresion } from '../../runtime/impresion';
import { generarVistaPreviaPlan } from './plan';

/** Class of the body with which the certificate prints alone. Without it the plan does, where that is shown. */
const SOLO_CERTIFICADO = 'printing-certificate';

/** Time for the browser to draw what is printed. */
const DIBUJO_DEL_PLAN_MS = 300;
const DIBUJO_DEL_CERTIFICADO_MS = 150;

/** Longest wait for the code's picture on a slow line: without it nobody can check the printed certificate. */
const PLAZO_DEL_CODIGO_MS = 4000;

/** Time after which printing counts as done: not every browser says when it is. */
const PLAZO_DE_IMPRESION_MS = 1200;

async function llegaElCodigo(): Promise<void> {
  const codigo = document.getElementById('certQrImg') as HTMLImageElement | null;
  const dibujado = codigo?.decode().catch(() => {}); // one that failed is printed as it is
  await aLoSumo(PLAZO_DEL_CODIGO_MS, dibujado);
}

export async function imprimirPlanMaestro(): Promise<void> {
  document.body.classList.remove(SOLO_CERTIFICADO);
  generarVistaPreviaPlan();
  await esperar(DIBUJO_DEL_PLAN_MS);
  nombrarImpresion('Plan maestro');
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
  await Promise.all([esperar(DIBUJO_DEL_CERTIFICADO_MS), llegaElCodigo()]);
  nombrarImpresion('Certificado', document.getElementById('certNombreUsuario')?.textContent ?? '');
  window.print();
  await esperar(PLAZO_DE_IMPRESION_MS);
  terminar();
}
