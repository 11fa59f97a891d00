// Shows the class that is on or comes next, with its roll call and the student's mark.
import { html, render, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { hoyNoHayClases } from '../../runtime/datos/dia-sin-clases';
import { porId } from '../../runtime/elementos';
import { primerNombre } from '../../runtime/formato/palabras';
import { insignia, type Tono } from '../../runtime/insignia';
import { diaDeSemana } from '../comun/datos/horario';
import { type Clase, claseDeAhora, clasesDe, sinClasesHoy, type Tablero } from './estado';

interface Tarjeta {
  pildora: [texto: string, tono?: Tono];
  materia: string;
  /** Teacher, room, hours. */
  detalle: string[];
  docente?: TemplateResult;
  alumno?: TemplateResult;
}

const SERVICIOS = 'No se encontraron materias registradas para tu grado y grupo escolar';

const sinClases = (): Tarjeta => ({
  pildora: ['Sin clases disponibles', 'warn'],
  materia: 'Sin clases disponibles en tu horario',
  detalle: [SERVICIOS, 'Sin horario disponible'],
  alumno: insignia('Consulta en Servicios Escolares', 'warn'),
});

function estadoDelDia(tablero: Tablero, ahora: Date): [pildora: string, titulo: string, detalle: string] {
  const hoy = diaDeSemana(ahora);
  const descansa = !clasesDe(tablero, ahora).some(({ dia }) => dia === hoy);
  const sinClases = sinClasesHoy(tablero, ahora);
  if (descansa && [0, 6].includes(ahora.getDay()))
    return ['Fin de semana', 'Fin de semana escolar', 'Sábado y domingo'];
  const detalle = 'Sin clases activas ahora';
  return sinClases
    ? ['Día sin clases', hoyNoHayClases(sinClases), detalle]
    : ['Horario completado', 'Jornada escolar concluida por hoy', detalle];
}

function concluida(tablero: Tablero, ahora: Date): Tarjeta {
  const [pildora, materia, detalle] = estadoDelDia(tablero, ahora);
  return {
    pildora: [pildora],
    materia,
    detalle: ['Puedes consultar tus horarios y notas semanales abajo', detalle],
    alumno: insignia('Sin pase de lista pendiente'),
  };
}

function insigniaDelDocente({ pase, docente, profesor }: Clase): TemplateResult {
  if (pase === 'ACTIVA')
    return insignia(`${primerNombre(docente || profesor) || 'Docente'} pasando lista (En vivo)`, 'ok', 'radar');
  if (pase === 'CERRADA') return insignia('Sesión de clase concluida', undefined, 'lock');
  return insignia('Esperando pase de lista del docente', 'warn', 'schedule');
}

/** Gives the badge that the timetable's own marks allow, until there is a live answer. */
function insigniaDelHorario({ marca, pase }: Clase): TemplateResult {
  if (marca === 'PRESENTE' || marca === 'ASISTENCIA') return insignia('Asistencia confirmada hoy', 'ok', 'check');
  if (marca === 'RETARDO') return insignia('Marcado con retardo', 'warn', 'schedule');
  if (pase === 'ACTIVA') return insignia('Clase activa • Pase de lista abierto', 'ok');
  if (pase === 'CERRADA') return insignia('Sesión docente concluida');
  return insignia('Esperando pase de lista del docente', 'warn');
}

type Marca = [tono: Tono, icono: Icono, texto: (aLas: string) => string];
const CONFIRMADA: Marca = ['ok', 'check', (aLas) => `¡Asistencia confirmada${aLas}!`];
const FUERA: Marca = ['warn', 'meeting_room', () => 'En permiso de sanitario (activo)'];
const FALTA: Marca = ['bad', 'close', () => 'Falta registrada'];
const MARCAS: Record<string, Marca> = {
  PRESENTE: CONFIRMADA,
  ASISTENCIA: CONFIRMADA,
  RETARDO: ['warn', 'schedule', (aLas) => `Retardo registrado${aLas}`],
  SALIDA_TEMPORAL: FUERA,
  EN_PAUSA: FUERA,
  FALTA,
  INASISTENCIA: FALTA,
};

function insigniaDelAlumno({ marca, hora }: Clase): TemplateResult {
  if (!marca) return insignia('Pendiente de pase de lista', undefined, 'pending_actions');
  const [tono, dibujo, texto] = MARCAS[marca] ?? ['info', 'check', () => `Registrado: ${marca}`];
  return insignia(texto(hora ? ` a las ${hora} hrs` : ''), tono, dibujo);
}

function tarjetaDe(tablero: Tablero, ahora: Date): Tarjeta {
  if (!clasesDe(tablero, ahora).length) return sinClases();
  const deteccion = claseDeAhora(tablero, ahora);
  if (!deteccion.clase) return concluida(tablero, ahora);
  const { clase } = deteccion;
  const { materia, profesor, aula, inicio, fin } = clase;
  const enVivo = clase.enVivo && !tablero.sinServidor;
  const cuando =
    deteccion.estado === 'en_curso'
      ? `En curso • Termina en ${deteccion.minutosRestantes} min`
      : `Próxima clase • Inicia en ${deteccion.minutosHastaInicio} min`;
  return {
    pildora: [
      `${cuando}${tablero.sinServidor && !tablero.salida ? ' • Offline' : ''}`,
      deteccion.estado === 'en_curso' ? 'ok' : 'info',
    ],
    materia: materia || 'Materia activa',
    detalle: [profesor || 'Docente asignado', aula ? `Aula: ${aula}` : 'Sin aula', `${inicio} a ${fin}`],
    docente: enVivo ? insigniaDelDocente(clase) : undefined,
    alumno: enVivo ? insigniaDelAlumno(clase) : insigniaDelHorario(clase),
  };
}

const SESION_TERMINADA: Tarjeta['pildora'] = ['Sesión terminada', 'warn'];

const sinSemana = ({ fallo = '', salida }: Tablero): Tarjeta => ({
  pildora: salida ? SESION_TERMINADA : ['Error de conexión', 'bad'],
  materia: 'No fue posible cargar tus clases',
  detalle: [fallo],
  alumno: salida
    ? undefined
    : html`<button type="button" class="tesmor-btn" @click=${() => location.reload()}>Clic para reintentar</button>`,
});

/** Link to sign in again. Beside a copied week, which looks like any other, a badge says why. */
const entrada = ({ semana, salida }: Tablero) =>
  salida &&
  html`${semana && insignia(...SESION_TERMINADA)}<a class="tesmor-btn" href=${salida.href}>${salida.texto}</a>`;

export function mostrarClase(tablero: Tablero, ahora: Date): unknown {
  const { semana, fallo } = tablero;
  if (!semana && !fallo) return render(html`<h2>Cargando clase actual...</h2>`, porId('clase-activa'));
  const { pildora, materia, detalle, docente, alumno } = semana ? tarjetaDe(tablero, ahora) : sinSemana(tablero);
  render(
    html`<p>${insignia(...pildora)}</p><h2>${materia}</h2><p class="detalle">${detalle.join(' • ')}</p>`,
    porId('clase-activa'),
  );
  render(docente ?? '', porId('clase-activa-docente-sync'));
  return render([alumno, entrada(tablero)], porId('clase-activa-badge-estado'));
}
