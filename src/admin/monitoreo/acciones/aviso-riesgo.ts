import { html } from 'lit-html';
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { type Enlace, remedio, salidaAparte } from '../../../runtime/avisos/fallo';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import { sinIrse } from '../../../runtime/inicio/sin-irse';
import { negativaDe } from '../../../runtime/pendientes/negativa';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { enviarUnaVez, estaSinNoticia } from '../../../runtime/una-vez/enviar';
import { envioDe } from '../../comun/aviso-circular';
import { prepararBorrador } from '../../comun/borrador';
import type { AlumnoEnRiesgo } from '../../comun/datos/monitoreo';
import { campoDelMensaje, leerMensaje } from './mensaje';

const borrador = prepararBorrador();

const entregaDe = (mensaje: string) => ({
  mensaje,
  avisados: new Set<string>(),
  /** Those of them whose guardians don't hear of it: none uses an account yet, and WhatsApp is paused. */
  sinOyente: new Set<string>(),
  /** Leads to the sign-in, where the session ended over it. */
  salida: undefined as Enlace | undefined,
});

/** Last text, and whose guardians have it: where its sending broke off, the next try goes to the others. */
let entrega = entregaDe('');

const avisoPara = (control: string, mensaje: string) =>
  envioDe({
    rolDestino: 'TUTOR',
    idDestino: control,
    tipo: 'EWS_ALERTA_RIESGO',
    titulo: 'Aviso de seguimiento escolar',
    mensaje,
    prioridad: 'high',
    enviarWhatsApp: true,
  });

/** Gives the students whose guardians may have this text already: nobody has confirmed it. */
const sinNoticia = (alumnos: AlumnoEnRiesgo[], mensaje: string) =>
  alumnos.filter(({ control }) => control && estaSinNoticia(avisoPara(control, mensaje)));

/** Writes to the guardians one by one, until no answer comes. Tells whether another try could reach nobody else. */
async function enviarATodos(alumnos: AlumnoEnRiesgo[]): Promise<boolean> {
  const avance = document.createElement('p');
  const terminar = mostrarEspera('Despachando alerta...', avance);
  const { mensaje, avisados, sinOyente } = entrega;
  let estanDecididos = true;
  entrega.salida = undefined;
  try {
    for (const [lugar, { control }] of alumnos.entries()) {
      avance.textContent = `${lugar + 1} de ${alumnos.length}`;
      if (!control || avisados.has(control)) continue;
      try {
        const { nadieLoOye } = await enviarUnaVez(avisoPara(control, mensaje));
        avisados.add(control);
        if (nadieLoOye) sinOyente.add(control);
      } catch (error) {
        const negada = [error, (error as Error).cause].find((uno) => uno instanceof PeticionRechazada);
        if (!negada) throw error;
        entrega.salida = salidaAparte(negada);
        if (!negativaDe(negada.estado)) estanDecididos = false;
      }
    }
    return estanDecididos;
  } catch (error) {
    console.warn('[Monitoreo] Aviso a tutores interrumpido:', error);
    return false;
  } finally {
    terminar();
  }
}

const nombrar = ({ nombre, control }: AlumnoEnRiesgo) => (control ? nombre : `${nombre} (sin número de control)`);
const enumerarlos = (alumnos: AlumnoEnRiesgo[]) => enumerar(alumnos.map(({ nombre }) => nombre));

/** Leaves out those whose guardians may have it already, unless the person wants them to get it again. */
async function aQuienes(alumnos: AlumnoEnRiesgo[], mensaje: string): Promise<AlumnoEnRiesgo[]> {
  const dudosos = sinNoticia(alumnos, mensaje);
  if (!dudosos.length) return alumnos;
  const repite = await confirmar({
    titulo: '¿Enviarlo otra vez?',
    texto: `No se sabe si salió para los tutores de ${enumerarlos(dudosos)}. Si ya les llegó, les llegará dos veces.`,
    confirmar: 'Sí, enviar otra vez',
    cancelar: 'No, solo a los demás',
    enfocaCancelar: true,
    tono: 'precaucion',
  });
  return repite ? alumnos : alumnos.filter((uno) => !dudosos.includes(uno));
}

function titular({ avisados, sinOyente }: typeof entrega, hayDudas: boolean): string {
  if (avisados.size > sinOyente.size) return '¡Alerta despachada!';
  if (hayDudas) return 'No se sabe si salió la alerta.';
  return sinOyente.size ? 'Nadie se ha enterado todavía.' : 'No se pudo enviar la alerta.';
}

/** Tells whose guardians know it now, and whose don't. */
async function decirAQuienesLlego(alumnos: AlumnoEnRiesgo[], enviada: typeof entrega): Promise<void> {
  const { mensaje, avisados, sinOyente, salida } = enviada;
  const dudosos = sinNoticia(alumnos, mensaje);
  const faltan = alumnos.filter((uno) => !avisados.has(uno.control) && !dudosos.includes(uno));
  const noOyen = alumnos.filter(({ control }) => sinOyente.has(control));
  const sinSaberlo = dudosos.length + faltan.length + noOyen.length;
  const texto = [
    `Se avisó a los tutores de ${alumnos.length - sinSaberlo} de ${alumnos.length} alumnos.`,
    dudosos.length && `No se sabe si salió para los de ${enumerarlos(dudosos)}.`,
    noOyen.length &&
      `Nadie usa su cuenta todavía en la familia de ${noOyen.map(nombrar).join(', ')}: avisa por otro medio.`,
    faltan.length && `Faltan: ${faltan.map(nombrar).join(', ')}.`,
  ]
    .filter(Boolean)
    .join(' ');
  await abrirDialogo({
    icono: sinSaberlo ? 'warning' : 'success',
    titulo: titular(enviada, dudosos.length > 0),
    texto,
    contenido: salida && html`<p class="mb-3">${texto}</p>${remedio(undefined, salida)}`,
  });
}

/** Sends one message to the guardians of each of these students. */
export async function notificarTutoresDe(alumnos: AlumnoEnRiesgo[]): Promise<void> {
  const { valor: mensaje } = await abrirDialogo({
    titulo: 'Notificar a tutores de esta lista',
    contenido: html`
      <p class="mb-3">Se avisará a los tutores de ${pluralizar(alumnos.length, 'alumno', 'alumnos')}: ${enumerarlos(alumnos)}.</p>
      ${campoDelMensaje(borrador)}`,
    confirmar: 'Despachar alerta masiva',
    cancelar: 'Cancelar',
    alConfirmar: leerMensaje,
  });
  if (!mensaje) return;
  if (mensaje !== entrega.mensaje) entrega = entregaDe(mensaje);
  const estanDecididos = await sinIrse(enviarATodos(await aQuienes(alumnos, mensaje)));
  const enviada = entrega;
  if (estanDecididos && enviada.avisados.size) {
    borrador.olvidar();
    entrega = entregaDe('');
  }
  await decirAQuienesLlego(alumnos, enviada);
}
