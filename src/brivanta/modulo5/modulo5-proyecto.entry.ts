/*
 * Starts the module in the browser: puts its functions on window, hands the exam's questions, the
 * buttons and the plan's fields to the common start, and only then attends to the certificate.
 */
import { iniciarModulo } from '../comun/iniciar-modulo';
import { BANCO_REACTIVOS_MODULO5 } from './banco';
import { CAMPOS_DEL_PLAN } from './campos';
import { entregarCertificado, mostrarSiTermino } from './certificado';
import { publicarFunciones } from './funciones';
import { imprimirCertificadoOficial, imprimirPlanMaestro } from './impresion';
import { generarVistaPreviaPlan } from './plan';

/**
 * Each function gets the click event as its first argument, so one that takes options cannot stand
 * here directly.
 */
const BOTONES = {
  btnVistaPreviaPlan: generarVistaPreviaPlan,
  btnImprimirPlan: imprimirPlanMaestro,
  btnImprimirCertificado: imprimirCertificadoOficial,
};

function escucharBotones(): void {
  for (const [id, hacer] of Object.entries(BOTONES)) document.getElementById(id)?.addEventListener('click', hacer);
}

publicarFunciones();

void iniciarModulo({
  modulo: 5,
  banco: BANCO_REACTIVOS_MODULO5,
  ejercicios: escucharBotones,
  camposDeEjercicios: Object.keys(CAMPOS_DEL_PLAN),
  alAcreditar: entregarCertificado,
}).then(mostrarSiTermino); // after the exam, whose height decides where the certificate stands
