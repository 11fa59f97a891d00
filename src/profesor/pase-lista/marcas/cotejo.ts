import { html } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { enumerar } from '../../../runtime/formato/texto';
import type { Alumno } from '../../comun/datos/alumnos';
import { accesoDe, salidaAntesDelFin, sePuedeMarcar, state } from '../estado';
import { sesionAbierta, sigueAbierta } from '../sesion';
import { puedeMarcar } from './marcar';
import {
  marcarVistos,
  marcasALaVista,
  marcasQueCambian,
  ponerseAlDiaAntes,
  SOLO_SIN_MARCA,
  sinMarcaEn,
} from './marcar-todos';

const entro = ({ id, estatusPlantel }: Alumno) =>
  estatusPlantel === 'PRESENTE_EN_PLANTEL' || state.presenciaPlantel[id]?.presencia_plantel === 'EN_PLANTEL';

const estaEnPlantel = (alumno: Alumno) => entro(alumno) && !salidaAntesDelFin(alumno);

const marcaDe = (alumno: Alumno) => (estaEnPlantel(alumno) ? 'PRESENTE' : 'AUSENTE');

const SIN_CONEXION = 'Estás sin conexión: quien entró después de la última actualización saldría ausente.';
const SIN_PUERTA =
  'La puerta no ha visto a la mayoría del grupo, como cuando no tiene red: quien está en clase puede salir ausente.';

/** Says why the gate may not know of everybody who has come: some forget their credential. */
function loQueNoSabe(seSabe: boolean, ausentes: Alumno[]): string {
  if (!seSabe) return SIN_CONEXION;
  if (state.alumnos.some((alumno) => !accesoDe(alumno))) return SIN_PUERTA;
  const nombres = enumerar(
    ausentes.map(({ nombre }) => nombre),
    10,
  );
  return nombres && `Sin acceso: ${nombres}. Si alguien está en el salón, márcalo después como presente.`;
}

const cuenta = (cuantos: number, nombre: string, tono: string) => html`
  <div class="rounded-control p-3 ${tono}"><b class="block text-3xl">${cuantos}</b><span class="text-sm">${nombre}</span></div>`;

const cuantosEstan = (quienes: ReadonlyMap<string, unknown>): number =>
  state.alumnos.filter((alumno) => quienes.has(alumno.id) && estaEnPlantel(alumno)).length;

/**
 * Marks the class by who came through the school's gate today, and hasn't left. The main answer spares the marks that are
 * there: who came, and isn't in the classroom, is mostly marked first.
 */
export async function cotejarConTorniquetes(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion || !sePuedeMarcar())
    return mostrarNotificacion('Activa la clase o entra en modo edición para registrar asistencias', 'warning');
  if (!state.alumnos.length) return mostrarNotificacion('No hay alumnos en la clase actual');
  const seSabe = await ponerseAlDiaAntes();
  if (!sigueAbierta(sesion)) return;
  const vistas = marcasALaVista();
  const ausentes = state.alumnos.filter((alumno) => vistas.has(alumno.id) && !estaEnPlantel(alumno));
  const cambian = marcasQueCambian(marcaDe);
  const avisos = [loQueNoSabe(seSabe, ausentes), cambian].filter(Boolean);
  const sinMarca = sinMarcaEn(vistas);
  const hayDeAmbos = cambian !== '' && sinMarca.size > 0;
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'question',
    titulo: 'Cotejo inteligente con torniquetes',
    contenido: html`
      <p>Se cotejarán las entradas registradas en los accesos del plantel:</p>
      <div class="my-4 grid grid-cols-2 gap-2">
        ${cuenta(vistas.size - ausentes.length, 'En plantel (Presentes)', 'bg-ok-soft text-ok-ink')}
        ${cuenta(ausentes.length, 'Sin acceso (Ausentes)', 'bg-bad-soft text-bad-ink')}
      </div>
      ${avisos.map((aviso) => html`<p class="tesmor-notice is-warn mb-4">${aviso}</p>`)}
      <p class="text-sm italic">Podrás ajustar individualmente cualquier caso especial antes de guardar.</p>`,
    confirmar: hayDeAmbos ? SOLO_SIN_MARCA : 'Aplicar cotejo',
    alternativa: hayDeAmbos ? 'Aplicar a todos' : undefined,
    cancelar: 'Cancelar',
  });
  if (!(confirmado || alternativa) || !sigueAbierta(sesion) || !puedeMarcar()) return;
  const elegidos = confirmado && hayDeAmbos ? sinMarca : vistas;
  const llegaron = cuantosEstan(elegidos);
  marcarVistos(elegidos, marcaDe);
  mostrarNotificacion(`Cotejo aplicado: ${llegaron} presentes y ${elegidos.size - llegaron} ausentes`, 'success');
}
