// The student's week, one weekday at a time.
import { html, render } from 'lit-html';
import { cargando } from '../../runtime/avisos/carga';
import { fallo } from '../../runtime/avisos/fallo';
import { vacio } from '../../runtime/avisos/vacio';
import { mostrar, porId } from '../../runtime/elementos';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { conservarFoco } from '../../runtime/listas/foco';
import { porPartes } from '../../runtime/listas/por-partes';
import { diaDeSemana } from '../comun/datos/horario';
import { perfilGuardado } from '../comun/datos/perfil';
import { type Clase, claseDeAhora, clasesDe, type Deteccion, sigueHoy, sinClasesHoy, type Tablero } from './estado';

const SIN_DATO = '—';

const ASISTIO = insignia('Asistió', 'ok');
const FALTO = insignia('Inasistencia', 'bad');
const MARCAS: Record<string, unknown> = {
  PRESENTE: ASISTIO,
  ASISTENCIA: ASISTIO,
  RETARDO: insignia('Retardo', 'warn'),
  FALTA: FALTO,
  INASISTENCIA: FALTO,
};

/** Badge without a colour, for what is as on any day. */
const habitual = (texto: string, ayuda: string) =>
  html`<span class="tesmor-badge is-plain" title=${ayuda}>${texto}</span>`;

function paseDe({ dia, pase, activada }: Clase, ahora: Date, sinClases: string) {
  if (dia !== diaDeSemana(ahora)) return habitual('Programada', 'Clase programada');
  if (sinClases) return habitual('Hoy no hay clase', sinClases);
  if (pase === 'CERRADA') return habitual('Sesión cerrada', 'La sesión de pase de lista ha concluido');
  if (pase === 'PENDIENTE')
    return habitual('Pendiente de activar', 'El docente aún no inicia el pase de lista de esta clase');
  const desde = activada ? ` (${activada} hrs)` : '';
  return html`<span title="El docente activó el pase de lista para esta clase hoy${desde}">${insignia('Clase activa', 'ok')}</span>`;
}

// The two buttons of a class. The page's script listens to them, on the whole list.
const avisar = ({ id }: Clase, cual: string, tablero: Tablero) => {
  const enviando = tablero.aviso?.enviando === id;
  return html`
    <button type="button" name="avisar" value=${id} class="tesmor-btn is-quiet btn-item-avisar-docente"
      title="Enviar aviso al docente para activar el pase de lista" aria-label="Avisar: ${cual}"
      ?disabled=${tablero.aviso !== undefined} aria-busy=${enviando}>${icono('notifications')}<span>${enviando ? 'Enviando...' : 'Avisar'}</span></button>`;
};

const registrar = ({ id }: Clase, cual: string) => html`
  <button type="button" name="registrar" value=${id} class="tesmor-btn is-quiet" title="Registrar tu asistencia"
    aria-label="Asistencia: ${cual}">${icono('how_to_reg')}<span>Asistencia</span></button>`;

function fila(clase: Clase, tablero: Tablero, ahora: Date, deAhora: Deteccion) {
  const { id, inicio, fin, marca, pase, profesor, aula } = clase;
  const materia = clase.materia || 'Materia';
  const cual = `${materia}, ${inicio}`;
  const esLaDeAhora = deAhora.clase?.id === id;
  const sinClases = sinClasesHoy(tablero, ahora);
  const lugar = deAhora.estado === 'en_curso' ? 'En curso' : 'Próxima';
  return html`
    <article class="clase ${esLaDeAhora ? 'is-en-progreso' : ''}">
      <p class="key num">${inicio}<span>${fin}</span></p>
      <div class="que">
        <div><h3>${materia}</h3>
          <p><span title="Profesor asignado">${profesor || 'Docente sin asignar'}</span> • Aula ${aula || SIN_DATO}</p></div>
        <div class="estados">${esLaDeAhora ? insignia(lugar, 'info') : ''}${paseDe(clase, ahora, sinClases)}${MARCAS[marca]}</div>
      </div>
      ${pase === 'PENDIENTE' && !sinClases && sigueHoy(clase, ahora) ? avisar(clase, cual, tablero) : ''}
      ${registrar(clase, cual)}
    </article>`;
}

function sinClases() {
  const { grado, grupo } = perfilGuardado() ?? {};
  return vacio({
    icon: icono('event_busy'),
    title: 'Sin clases registradas',
    description: `No se encontraron materias asignadas para tu grado (${grado || SIN_DATO}), grupo (${grupo || SIN_DATO}) y turno. Si consideras que es un error, por favor contacta a la coordinación escolar de tu plantel.`,
  });
}

const sinClasesEseDia = (dia: string) =>
  vacio({
    icon: icono('event_note'),
    title: 'Sin clases registradas para este día',
    description: `No hay asignaturas en tu horario para ${dia}.`,
  });

const dias = () => [...porId('dias-horario').querySelectorAll<HTMLButtonElement>('button:not(.hidden)')];

/** Gives the button of the day that is shown: the chosen one or today's, on a Sunday without classes Monday's. */
const diaMostrado = ({ diaElegido }: Tablero, ahora: Date) =>
  dias().find(({ value }) => value === (diaElegido ?? diaDeSemana(ahora))) ?? dias()[0];

function mostrarPlantel({ semana }: Tablero, elegido: string) {
  const plantel = semana?.plantel.find(({ dia }) => dia === elegido);
  const dato = (nombre: string, valor: string) =>
    html`<div><dt>${nombre}</dt><dd class="num">${valor || SIN_DATO}</dd></div>`;
  render(
    plantel
      ? [
          dato('Entrada plantel:', plantel.entrada),
          dato('Tolerancia:', plantel.tolerancia),
          dato('Salida plantel:', plantel.salida),
        ]
      : '',
    porId('horario-plantel'),
  );
}

export function mostrarHorario(tablero: Tablero, ahora: Date): void {
  const lista = porId('lista-horario');
  if (!tablero.semana) {
    const { fallo: motivo, salida } = tablero;
    render(
      motivo ? fallo(motivo, () => location.reload(), salida) : cargando(5, 'Cargando horarios de clase...'),
      lista,
    );
    return;
  }
  const clases = clasesDe(tablero, ahora);
  mostrar(
    clases.some(({ dia }) => dia === 'domingo'),
    'dia-domingo',
  );
  const elegido = diaMostrado(tablero, ahora);
  const dia = elegido?.value ?? '';
  for (const boton of dias()) boton.ariaPressed = String(boton === elegido);
  mostrarPlantel(tablero, clases.length ? dia : '');
  const deEseDia = clases.filter((clase) => clase.dia === dia);
  const deAhora = claseDeAhora(tablero, ahora);
  const contenido = deEseDia.length
    ? porPartes(
        deEseDia,
        ({ id }) => id,
        (clase) => fila(clase, tablero, ahora, deAhora),
        2,
      )
    : clases.length
      ? sinClasesEseDia(elegido?.textContent ?? '')
      : sinClases();
  conservarFoco(lista, () => render(contenido, lista));
}
