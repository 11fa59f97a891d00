// The course that teaches the assistant in five missions. The device only keeps that somebody here has passed it.
import { html, render } from 'lit-html';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { RolPortal } from '../../runtime/tipos/usuario';

interface Mision {
  titulo: string;
  etiqueta: string;
  texto: unknown;
  pregunta: string;
  /** Text of the question's button. */
  rotulo: string;
}

const misiones = (rol: RolPortal): Mision[] => [
  {
    titulo: '🧠 Misión 1: Consciencia de Rol y Pantalla',
    etiqueta: 'Context-Aware',
    texto: html`El asistente conoce en cada segundo tu rol institucional (<strong>${rol}</strong>) y la pantalla actual para darte respuestas precisas sin que tengas que explicarle.`,
    pregunta: '¿Qué datos tienes sobre mi sesión y rol en esta pantalla?',
    rotulo: '¿Qué datos tienes sobre mi sesión y rol?',
  },
  {
    titulo: '🎯 Misión 2: Preguntas de Alto Impacto',
    etiqueta: 'Decisiones',
    texto:
      'Solicita balances ejecutivos, estadísticas de asistencia y porcentajes de cumplimiento en una sola oración.',
    pregunta: 'Dame el resumen general de asistencia y cobranza de la institución hoy',
    rotulo: 'Resumen de asistencia y cobranza de hoy',
  },
  {
    titulo: '🗄️ Misión 3: Consultas a Base de Datos en Vivo',
    etiqueta: 'Live SQL',
    texto:
      'El asistente consulta en milisegundos las tablas de la base de datos de tu escuela y responde con cifras reales y nombres exactos.',
    pregunta: '¿Cuántos alumnos hay inscritos y cuántos tienen adeudos vencidos?',
    rotulo: '¿Cuántos alumnos inscritos y adeudos vencidos?',
  },
  {
    titulo: '⚡ Misión 4: Automatizaciones y Disparadores',
    etiqueta: 'Agentic Tools',
    texto:
      'El agente puede generar reportes Excel con diseño institucional o activar tours interactivos paso a paso en pantalla.',
    pregunta: 'Dame un tour guiado paso a paso para usar esta pantalla',
    rotulo: 'Dame un tour guiado de esta pantalla',
  },
];

interface Opcion {
  texto: string;
  esCorrecta: boolean;
}

const OPCIONES: Opcion[] = [
  { texto: 'A) Enviando una carta impresa a control escolar', esCorrecta: false },
  {
    texto: 'B) Escribiendo "sugiero que..." en el chat para generar un Folio en la base de datos de la escuela',
    esCorrecta: true,
  },
  { texto: 'C) No se pueden enviar sugerencias en el sistema', esCorrecta: false },
];

const PARA_INTENTAR_DE_NUEVO_MS = 1200;

const tarjeta = (titulo: string, etiqueta: string, contenido: unknown) => html`
  <section class="tesmor-card mt-3 p-4">
    <div class="flex flex-wrap items-center justify-between gap-2">
      <h4 class="text-base font-semibold">${titulo}</h4><span class="tesmor-badge is-info">${etiqueta}</span>
    </div>
    ${contenido}
  </section>`;

const marcaDe = ({ esCorrecta }: Opcion) =>
  esCorrecta ? 'correct bg-ok-soft! text-ok-ink! opacity-100!' : 'wrong bg-bad-soft! text-bad-ink! opacity-100!';

const leyendaDe = ({ texto, esCorrecta }: Opcion, elegida: boolean) =>
  elegida ? `${texto} ${esCorrecta ? '✅ (¡Correcto!)' : '❌ (Intenta de nuevo)'}` : texto;

/** Answers with the option of that button. */
export const handleQuizAnswer = (boton: HTMLElement): void => boton.click();

/** Draws the course afresh. `probar` asks the assistant what a mission proposes. */
export function dibujarCurso(lugar: HTMLElement, rol: RolPortal, probar: (pregunta: string) => unknown): void {
  let elegida: Opcion | undefined;

  /** Marks an answer. The options stay where the keyboard is, and say by themselves that they wait. */
  function responder(opcion: Opcion) {
    if (elegida) return;
    elegida = opcion;
    if (opcion.esCorrecta) guardarLocal(CLAVE.cursoDelAsistente, 'true');
    else
      setTimeout(() => {
        elegida = undefined;
        dibujar();
      }, PARA_INTENTAR_DE_NUEVO_MS);
    dibujar();
  }

  const boton = (opcion: Opcion) => html`
    <button type="button" class="tesmor-btn ${opcion === elegida ? marcaDe(opcion) : ''}"
      aria-disabled=${elegida !== undefined} @click=${() => responder(opcion)}>${leyendaDe(opcion, opcion === elegida)}</button>`;

  const insignia = html`
    <p class="tesmor-notice is-ok mt-3"><span><strong class="block">🌟 ¡Operador Certificado en Tesmor Duverur OZ! 🌟</strong>Acreditación activa y vinculada a tu perfil institucional.</span></p>`;

  const reto = () => html`
    <p class="mt-2 text-sm">Demuestra tu conocimiento respondiendo correctamente para desbloquear tu insignia de operador certificado:</p>
    <p id="pregunta-del-reto" class="mt-3 font-semibold">1. ¿Cómo se registran sugerencias de nuevas funciones para que el administrador las revise?</p>
    <div class="mt-2 grid gap-2" role="group" aria-labelledby="pregunta-del-reto" aria-live="polite">${OPCIONES.map(boton)}</div>
    <div role="status">${leerLocal(CLAVE.cursoDelAsistente) === 'true' ? insignia : ''}</div>`;

  const mision = ({ titulo, etiqueta, texto, pregunta, rotulo }: Mision) =>
    tarjeta(
      titulo,
      etiqueta,
      html`
        <p class="mt-2 text-sm">${texto}</p>
        <button type="button" class="tesmor-btn mt-3" @click=${() => probar(pregunta)}>💬 Probar: "${rotulo}" ▶</button>`,
    );

  const dibujar = () =>
    render(
      html`
        <h3 class="text-lg">🎓 Academia Copilot Tesmor (5 min)</h3>
        <p class="text-sm text-ink-2">Domina el uso de Inteligencia Artificial conectada a la base de datos de tu escuela. Completa las 5 misiones y obtén tu acreditación.</p>
        ${misiones(rol).map(mision)}
        ${tarjeta('🏆 Misión 5: Reto de Maestría y Certificación', 'Acreditación', reto())}`,
      lugar,
    );
  dibujar();
}
