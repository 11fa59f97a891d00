import { html, nothing, type TemplateResult } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { formatearHoraCorta, SIN_HORA } from '../../../runtime/formato/hora';
import { icono } from '../../../runtime/icono';
import type { MetodoCaptura } from '../../../runtime/tipos/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { accesoDe, entroAlPlantel, estadoDe, salidaAntesDelFin, state } from '../estado';
import { esDeHoy, sesionAbierta } from '../sesion';
import { estaFuera } from './orden';

type Distintivo = TemplateResult | TemplateResult[] | typeof nothing;

const insignia = (tono: string, texto: string, ayuda: string, dibujo?: Icono) =>
  html`<span class="tesmor-badge ${tono}" title=${ayuda}>${dibujo ? icono(dibujo) : nothing}${texto}</span>`;

/** Says whether a student has entered the school. Only who has not gets a badge: entering is the normal case. */
function entrada(alumno: Alumno): Distintivo {
  const acceso = accesoDe(alumno);
  if (!acceso) return nothing;
  const { hora_ingreso, edo_asistencia } = acceso;
  if (!entroAlPlantel(alumno))
    return insignia(
      'is-bad plantel-badge plantel-sin',
      'No entró al plantel',
      'El alumno NO tiene registro de entrada al plantel el día de hoy',
    );
  const hora = formatearHoraCorta(hora_ingreso);
  const cuando = hora === SIN_HORA ? '' : ` (${hora})`;
  const tarde = edo_asistencia?.toUpperCase().includes('RETARDO') ? ' (retardo)' : '';
  return html`<span class="plantel-badge plantel-en" title="Entró al plantel registrado${cuando}">${icono('check')}Entró al plantel${cuando}${tarde}</span>`;
}

/** Shows who has left the school, and is not to be looked for in the room. */
function salidaDelPlantel(alumno: Alumno): Distintivo {
  const hora = salidaAntesDelFin(alumno);
  return hora ? insignia('is-warn', `Salió (${hora})`, `Salió del plantel a las ${hora}`) : nothing;
}

/** Shows that the guardians have been told of today's absence. */
function padresAvisados(alumno: Alumno): Distintivo {
  const sesion = sesionAbierta();
  return state.padresNotificados[alumno.id] && sesion && esDeHoy(sesion) && !entroAlPlantel(alumno)
    ? insignia('is-bad', 'Padres avisados', 'Aviso push enviado a los padres')
    : nothing;
}

function noEnAula(alumno: Alumno): Distintivo {
  if (!state.noEnAula[alumno.id] || estadoDe(alumno) !== 'AUSENTE') return nothing;
  return insignia(
    'is-warn badge-no-en-aula',
    'No en aula',
    entroAlPlantel(alumno)
      ? 'El alumno ingresó a la escuela pero no se encuentra en el salón de clases'
      : 'El alumno no se encuentra en el aula',
  );
}

const justificado = (alumno: Alumno): Distintivo =>
  estadoDe(alumno) === 'JUSTIFICADO' ? insignia('is-info', 'Justificado', 'Asistencia justificada') : nothing;

/** Shows who is at school but not in the room. Whoever has been marked as present since then is. */
const evasion = (alumno: Alumno): Distintivo =>
  alumno.alertaEvasion && ['AUSENTE', null].includes(estadoDe(alumno))
    ? insignia(
        'is-warn',
        'Evasión interna',
        'Evasión interna detectada: ingresó a la escuela pero no está en el aula',
        'warning',
      )
    : nothing;

function regla80({ enRiesgo, faltasRestantes }: Alumno): Distintivo {
  const quedan = faltasRestantes || 0;
  return enRiesgo
    ? insignia(
        'is-bad',
        `Riesgo SEP 80% (${quedan} f. disp.)`,
        `Reglamento SEP 80%: restan ${quedan} faltas para reprobar por inasistencias`,
      )
    : nothing;
}

const faltasSeguidas = ({ faltasConsecutivas: faltas }: Alumno): Distintivo =>
  faltas >= 2
    ? insignia(
        'is-warn badge-faltas-consecutivas',
        `${faltas} faltas seguidas`,
        `Presenta ${faltas} inasistencias consecutivas en la asignatura`,
        'warning',
      )
    : nothing;

const NIVELES: Record<string, [texto: string, tono: string, nivel: string]> = {
  CRITICO: ['EWS Crítico', 'is-bad', 'crítico'],
  ALTO: ['EWS Alto', 'is-warn', 'alto'],
};

function alertaTemprana({ nivelRiesgo }: Alumno): Distintivo {
  const [texto, tono, nivel] = NIVELES[nivelRiesgo] ?? [];
  return texto && tono ? insignia(tono, texto, `Alerta Early Warning System: nivel ${nivel}`) : nothing;
}

const canalizado = ({ id }: Alumno): Distintivo =>
  state.alumnosCanalizados[id]
    ? insignia('is-info', 'Canalizado', 'Alumno canalizado a orientación o prefectura')
    : nothing;

const LECTORES: Record<MetodoCaptura, [clase: string, texto: string, dibujo: Icono]> = {
  BLE_PROXIMITY: ['ble', 'BLE', 'bluetooth'],
  NFC_CONTACT: ['nfc', 'NFC', 'mobile'],
};

/** Shows by which receiver a student was recognised, or turned away. */
const reconocido = ({ id }: Alumno): Distintivo =>
  Object.entries(state.reconocidos[id] ?? {}).map(([metodo, entro]) => {
    const [clase, texto, dibujo] = LECTORES[metodo as MetodoCaptura];
    return entro
      ? html`<span class="tesmor-badge is-info ${clase}-detected-badge">${icono(dibujo)}${texto}</span>`
      : html`<span class="tesmor-badge is-warn ${clase}-alert-badge">${icono('warning')}${texto} sin torniquete</span>`;
  });

/** The place of a pass's time, which `salida-temporal/reloj.ts` draws. */
const salida = (alumno: Alumno): Distintivo =>
  estaFuera(alumno)
    ? html`<span class="badge-banio-timer" data-id=${alumno.id} title="En salida al baño (Límite: 15 min. Se pondrá FALTA automática si expira)"></span>`
    : nothing;

/** What stands under a student's name, in this order. A new part of the screen adds its own. */
export const DISTINTIVOS: ((alumno: Alumno) => Distintivo)[] = [
  entrada,
  salidaDelPlantel,
  padresAvisados,
  noEnAula,
  justificado,
  evasion,
  regla80,
  faltasSeguidas,
  alertaTemprana,
  canalizado,
  reconocido,
  salida,
];
