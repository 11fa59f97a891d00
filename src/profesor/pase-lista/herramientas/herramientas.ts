// The tools that a teacher opens now and then. One script brings them all, with their dialogs, when the first one is opened,
// without a network from the device.
import { porId } from '../../../runtime/elementos';
import { traer } from '../../../runtime/peticiones/pedir';
import { traerEstilos } from '../../../runtime/traer-estilos';
import { adoptar } from '../../../shell/adoptar';
import { prepararActa } from '../acta/acta';
import { prepararCanalizacion } from '../canalizacion/canalizacion';
import { prepararEscaner } from '../captura/escaner/escaner';
import { prepararAjustesDeProximidad } from '../captura/proximidad/ajustes';
import { prepararReceptorNfc } from '../captura/proximidad/nfc';
import { escucharRadar } from '../captura/proximidad/radar';
import { prepararProyector } from '../captura/proyector/proyector';
import { prepararPaseDeVoz } from '../captura/voz/voz';
import { contarEvasiones } from '../clase/evasiones';
import { prepararMotivosDeSalida } from '../salida-temporal/dialogo';
import { sesionAbierta } from '../sesion';

export { prepararLectorDeCredenciales } from '../../comun/lector-credenciales';
export { imprimirActa } from '../acta/imprimir';
export { abrirCanalizacion } from '../canalizacion/canalizacion';
export { abrirEscaner, cerrarEscanerCamaraModal, estaEscaneando, leer } from '../captura/escaner/escaner';
export { refrescarBadgesAjustesProximidad } from '../captura/proximidad/ajustes';
export {
  activarReceptorNfcActivo,
  alternarReceptorNfc,
  detenerReceptorNfcActivo,
  isNfcReaderActive,
} from '../captura/proximidad/nfc';
export { alternarRadar, encenderRadar } from '../captura/proximidad/radar';
export { abrirProyectorQrAula } from '../captura/proyector/proyector';
export { abrirPaseDeVoz } from '../captura/voz/voz';
export { cerrarClaseAbierta } from '../clase/cierre-a-mano';
export { copiarDeLaClaseAnterior, descartarClaseAnterior } from '../clase/clase-previa';
export { contarEvasiones } from '../clase/evasiones';
export { explicarNegativa, preguntarSiAbre } from '../clase/horario-no-autorizado';
export { exportarExcelPaseLista } from '../excel/excel';
export { abrirRadarEvasion } from '../expediente/evasion';
export { abrirExpediente360 } from '../expediente/expediente';
export { renderizarMapaAula } from '../filas/mapa-aula';
export { cotejarConTorniquetes } from '../marcas/cotejo';
export { leerHuella } from '../marcas/huella';
export {
  avisarDeInasistencia,
  irABitacora,
  marcarNoEnAula,
  regularizarEntrada,
  retirarHuerfano,
} from '../opciones-del-alumno';
export { abrirResumen } from '../resumen/resumen';
export { preguntarAdondeVa } from '../salida-temporal/dialogo';
export { sonarAviso } from '../tonos';
export { avisarATutores } from './avisar-a-tutores';

const DIALOGOS = '/components/pase-lista-herramientas.html';
const ESTILOS = '/css/profesor/pase-lista-herramientas.css';

async function ponerDialogos(): Promise<void> {
  if (document.getElementById('modal-escaner-qr')) return;
  const [respuesta] = await Promise.all([traer(DIALOGOS), traerEstilos(ESTILOS)]);
  if (!respuesta.ok) throw new Error(`${DIALOGOS} contestó ${respuesta.status}`);
  porId('modal-ajustes-pase-lista').after(...adoptar(await respuesta.text()));
}

async function ponerTodo(): Promise<void> {
  await ponerDialogos();
  prepararCanalizacion();
  prepararPaseDeVoz();
  prepararEscaner();
  prepararProyector();
  prepararMotivosDeSalida();
  escucharRadar();
  prepararReceptorNfc();
  prepararAjustesDeProximidad();
  addEventListener('beforeprint', prepararActa);
  const sesion = sesionAbierta();
  if (sesion?.guardadas.size) contarEvasiones(sesion); // on a slow line the whole roll may be saved by now
}

let puesto: Promise<void> | undefined;

/** Makes the tools ready for use. What didn't come is asked for again the next time. */
export const preparar = (): Promise<void> => {
  puesto ??= ponerTodo().catch((error) => {
    puesto = undefined;
    throw error;
  });
  return puesto;
};
