import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import type { Alumno } from '../../comun/datos/alumnos';
import { accesoDe, salidaAntesDelFin, sePuedeMarcar, state } from '../estado';
import { sesionAbierta, sigueAbierta } from '../sesion';
import { puedeMarcar } from './marcar';
import { marcarVistos, marcasALaVista, marcasQueCambian, ponerseAlDiaAntes } from './marcar-todos';

const entro = ({ id, estatusPlantel }: Alumno) =>
  estatusPlantel === 'PRESENTE_EN_PLANTEL' || state.presenciaPlantel[id]?.presencia_plantel === 'EN_PLANTEL';

const estaEnPlantel = (alumno: Alumno) => entro(alumno) && !salidaAntesDelFin(alumno);

const marcaDe = (alumno: Alumno) => (estaEnPlantel(alumno) ? 'PRESENTE' : 'AUSENTE');

const SIN_CONEXION = 'Estás sin conexión: quien entró después de la última actualización saldría ausente.';
const SIN_PUERTA =
  'La puerta no ha visto a la mayoría del grupo, como cuando no tiene red: quien está en clase puede salir ausente.';

/** Says why the gate may not know of everybody who has come. */
function loQueNoSabe(seSabe: boolean): string {
  if (!seSabe) return SIN_CONEXION;
  return state.alumnos.some((alumno) => !accesoDe(alumno)) ? SIN_PUERTA : '';
}

const cuenta = (cuantos: number, nombre: string, tono: string) => html`
  <div class="rounded-control p-3 ${tono}"><b class="block text-3xl">${cuantos}</b><span class="text-sm">${nombre}</span></div>`;

/** Marks the class by who came through the school's gate today, and hasn't left. */
export async function cotejarConTorniquetes(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar())
    return mostrarNotificacion('Activa la clase o entra en modo edición para registrar asistencias', 'warning');
  if (!state.alumnos.length) return mostrarNotificacion('No hay alumnos en la clase actual');
  const seSabe = await ponerseAlDiaAntes();
  if (!sigueAbierta(sesion)) return;
  const vistas = marcasALaVista();
  const presentes = state.alumnos.filter(estaEnPlantel).length;
  const ausentes = state.alumnos.length - presentes;
  const avisos = [loQueNoSabe(seSabe), marcasQueCambian(marcaDe)].filter(Boolean);
  const seAplica = await confirmar({
    icono: 'question',
    titulo: 'Cotejo inteligente con torniquetes',
    contenido: html`
      <p>Se cotejarán las entradas registradas en los accesos del plantel:</p>
      <div class="my-4 grid grid-cols-2 gap-2">
        ${cuenta(presentes, 'En plantel (Presentes)', 'bg-ok-soft text-ok-ink')}
        ${cuenta(ausentes, 'Sin acceso (Ausentes)', 'bg-bad-soft text-bad-ink')}
      </div>
      ${avisos.map((aviso) => html`<p class="tesmor-notice is-warn mb-4">${aviso}</p>`)}
      <p class="text-sm italic">Podrás ajustar individualmente cualquier caso especial antes de guardar.</p>`,
    confirmar: 'Aplicar cotejo',
  });
  if (!seAplica || !sigueAbierta(sesion) || !puedeMarcar()) return;
  marcarVistos(vistas, marcaDe);
  mostrarNotificacion(`Cotejo aplicado: ${presentes} presentes y ${ausentes} ausentes`, 'success');
}
