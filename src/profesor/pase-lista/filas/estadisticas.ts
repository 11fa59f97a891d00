import { html, nothing, render } from 'lit-html';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { pluralizar } from '../../../runtime/formato/texto';
import { estadoDe, type PrioridadOrden, sePuedeMarcar, state } from '../estado';

const CIRCUNFERENCIA = 2 * Math.PI * 45;

const CIFRAS: Record<PrioridadOrden, [id: string, nombre: string]> = {
  PRESENTE: ['presentes', 'Presentes'],
  AUSENTE: ['ausentes', 'Ausentes'],
  RETARDO: ['retardos', 'Retardos'],
  SIN_MARCAR: ['sin-marcar', 'Sin marcar'],
};

type Cuentas = Record<PrioridadOrden | 'JUSTIFICADO', number>;

/** Counts the students by mark. Who is out of the room counts as not marked. */
export function contarAlumnos(): Cuentas {
  const cuentas: Cuentas = { PRESENTE: 0, AUSENTE: 0, RETARDO: 0, JUSTIFICADO: 0, SIN_MARCAR: 0 };
  for (const alumno of state.alumnos) {
    const estado = estadoDe(alumno);
    cuentas[estado && estado !== 'EN_PAUSA' ? estado : 'SIN_MARCAR']++;
  }
  return cuentas;
}

/** Gives the attendance in per cent. Justified students count as present. */
export const porcentajeDeAsistencia = ({ PRESENTE, RETARDO, JUSTIFICADO }: Cuentas): number =>
  state.alumnos.length ? Math.round((100 * (PRESENTE + RETARDO + JUSTIFICADO)) / state.alumnos.length) : 0;

/** Writes how many are justified, as "1 justificado"; empty where nobody is. */
export const textoJustificados = ({ JUSTIFICADO }: Cuentas): string =>
  JUSTIFICADO ? pluralizar(JUSTIFICADO, 'justificado', 'justificados') : '';

interface Quorum {
  desde: number;
  tono: string;
  color: string;
  insignia: string;
  texto: string;
}

const QUORUM: [Quorum, Quorum, Quorum] = [
  {
    desde: 0,
    tono: 'is-bad',
    color: 'text-bad',
    insignia: 'Quórum bajo',
    texto: 'Alerta: Por debajo de la meta SEP 80%',
  },
  {
    desde: 70,
    tono: 'is-warn',
    color: 'text-warn',
    insignia: 'Quórum regular',
    texto: 'Cerca de alcanzar la meta SEP 80%',
  },
  { desde: 85, tono: 'is-ok', color: 'text-ok', insignia: 'Meta SEP 80% cumplida', texto: 'Quórum óptimo en aula' },
];

function mostrarPorcentaje(porcentaje: number) {
  const quorum = QUORUM.filter(({ desde }) => porcentaje >= desde).at(-1) ?? QUORUM[0];
  const anillo = porId('progress-ring', SVGElement);
  anillo.style.strokeDashoffset = String(CIRCUNFERENCIA * (1 - porcentaje / 100));
  escribir('stat-porcentaje', `${porcentaje}%`);
  const insignia = porId('quorum-badge');
  insignia.className = `tesmor-badge ${quorum.tono}`;
  insignia.title = quorum.texto;
  escribir('quorum-nombre', ` • ${quorum.insignia}`);
  escribir('quorum-meta-text', quorum.texto);
  const barra = porId('quorum-progress-bar');
  barra.style.width = `${porcentaje}%`;
  barra.className = quorum.color;
}

function mostrarOrden(cuentas: Cuentas) {
  const elegida = state.prioridadOrdenEstado;
  for (const [prioridad, [id]] of Object.entries(CIFRAS)) {
    const boton = porId(`btn-stat-${id}`);
    boton.classList.toggle('is-active', prioridad === elegida);
    boton.ariaPressed = String(prioridad === elegida);
  }
  mostrar(elegida !== null, 'badge-orden-activo');
  render(
    elegida ? html`Mostrando al inicio: <b>${CIFRAS[elegida][1]} (${cuentas[elegida]})</b> ×` : nothing,
    porId('badge-orden-activo'),
  );
}

/** Counts the class, and shows the figures. */
export function actualizarEstadisticas(): void {
  const cuentas = contarAlumnos();
  for (const [prioridad, [id]] of Object.entries(CIFRAS)) escribir(`stat-${id}`, cuentas[prioridad as PrioridadOrden]);
  escribir('stat-justificados', textoJustificados(cuentas));
  mostrarPorcentaje(porcentajeDeAsistencia(cuentas));
  mostrarOrden(cuentas);
  mostrar(sePuedeMarcar() && cuentas.SIN_MARCAR > 0, 'btn-todos-presentes');
}
