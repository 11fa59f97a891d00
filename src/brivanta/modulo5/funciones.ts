import { escapeHtml } from '../../runtime/formato/texto';
import { renderizarCertificadoOficial, resolverNombreCertificado } from './certificado';
import { imprimirCertificadoOficial, imprimirPlanMaestro } from './impresion';
import { generarVistaPreviaPlan } from './plan';

/** What the page offers under plain names. */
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
