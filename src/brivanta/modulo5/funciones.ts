import { escapeHtml } from '../../runtime/formato/texto';
import { renderizarCertificadoOficial, resolverNombreCertificado } from './certificado';
import { imprimirCertificadoOficial, imprimirPlanMaestro } from './impresion';
import { generarVistaPreviaPlan } from './plan';

/** Functions of the module's plan and certificate that callers outside of this repository find on the page. */
const FUNCIONES = {
  escapeHtmlM5: escapeHtml,
  generarVistaPreviaPlan,
  imprimirPlanMaestro,
  imprimirCertificadoOficial,
  resolverNombreCertificado,
  renderizarCertificadoOficial,
};

export type FuncionesDelModulo5 = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
