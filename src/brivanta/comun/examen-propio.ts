// The exams of modules 1 and 2, which their own pages run.
import { type AlAcreditar, acreditar } from './acreditar';
import type { ReactivoDeBanco } from './banco';
import { guardarRespuestas, respuestasEnCurso } from './borrador';
import { anunciarResultado } from './caja-de-resultado';
import { cuentaDe, type Participante, participanteActual } from './datos/sesion';
import { avisarSiYaSeUso, confirmarEnvio, type TextosDeEnvio } from './envio';
import { alCargarProgreso, seIdentifico } from './evento';
import { corregir, type Pregunta, REACTIVOS } from './examen';
import type { ExamenDeModulo } from './examen-de-modulo';
import { firmaDe, type Intento, type Respuestas } from './intentos';
import { moduloNumero } from './modulos';
import { parteAEstaCompleta } from './parte-a';

interface Textos {
  /** Which exam "ya fue consumido" is about, and by which rule there is only one. */
  intento: string;
  normativa: string;
  examen: string;
  aprobado: string;
  reprobado: string;
}

const TEXTOS: Record<number, Textos> = {
  1: {
    intento: 'Tu intento oficial',
    normativa: 'Por normativa de acreditación',
    examen: 'tu examen final del Módulo 1',
    aprobado:
      'Has demostrado dominio riguroso sobre la fenomenología del abandono, la ventana crítica de los 60 días y factores push/pull.',
    reprobado:
      'las 8 horas oficiales. Por normativa de certificación institucional, tu único intento ha quedado registrado. Revisa las justificaciones de cada reactivo resaltadas arriba.',
  },
  2: {
    intento: 'Tu intento oficial para el Módulo 2',
    normativa: 'Por normativa de certificación TESMOR',
    examen: 'tu examen final de auditoría del Módulo 2',
    aprobado:
      'Has demostrado dominio técnico sobre el Modelo ABC, telemetría de doble capa y auditoría de expedientes en riesgo.',
    reprobado:
      'las 12 horas oficiales del Módulo 2. Por normativa institucional, tu único intento ha quedado registrado. Revisa las justificaciones de cada reactivo en pantalla.',
  },
};

const textosDeEnvio = (modulo: number, horas: number, { intento, normativa, examen }: Textos): TextosDeEnvio => ({
  yaUsado: (fecha, score) => [
    `${intento} ya fue consumido el ${fecha} con un puntaje de ${score.toFixed(0)}%.`,
    `${normativa}, solo se permite un intento oficial por participante.`,
  ],
  faltanRespuestas: 'Por favor responde todas las preguntas del examen antes de enviar tu evaluación.',
  titulo: `Protocolo de evaluación oficial TESMOR (Módulo ${modulo})`,
  condiciones: [
    `Estás a punto de enviar ${examen}:`,
    '• Cuentas con 1 solo intento oficial.',
    '• Tus respuestas no podrán modificarse una vez enviadas.',
    `• Se requiere un mínimo del 80% (16 de 20 aciertos) para acreditar las ${horas} horas.`,
  ],
});

export interface ExamenPropio extends ExamenDeModulo {
  seleccionar: (pregunta: number, opcion: number) => void;
  firma: () => string;
}

export function examenPropio(
  modulo: number,
  banco: readonly ReactivoDeBanco[],
  alAcreditar: AlAcreditar,
): ExamenPropio {
  const { horas, examen } = moduloNumero(modulo);
  const textos = TEXTOS[modulo] as Textos;
  const envio = textosDeEnvio(modulo, horas, textos);
  let preguntas: Pregunta[] = [];
  let respuestas: Respuestas = {};
  /** Whose exam this is, whoever signs in meanwhile. */
  let participante: Participante = {};
  let ultimaFirma = '';

  const cuenta = () => cuentaDe(participante);
  const intentoGuardado = () => window.BrivantaEvaluacionEngine?.obtenerIntento(modulo, cuenta()) ?? null;
  const firma = () => firmaDe(intentoGuardado());

  const dibujar = () =>
    window.BrivantaEvaluacionEngine?.renderizar({
      moduloId: modulo,
      containerId: examen.contenedor,
      bancoReactivos: banco,
      preguntas,
      respuestas,
      cuenta: cuenta(),
      onSelectRespuesta: seleccionar,
    });

  function seleccionar(pregunta: number, opcion: number): void {
    if (intentoGuardado()) {
      inicializar(); // another tab has graded it
      return;
    }
    respuestas[pregunta] = opcion;
    guardarRespuestas(modulo, cuenta(), preguntas, respuestas);
    dibujar();
  }

  function inicializar(preservarRespuestasEnCurso = false): void {
    const motor = window.BrivantaEvaluacionEngine;
    if (!motor) return;
    participante = participanteActual();
    preguntas = motor.prepararExamen(modulo, banco, REACTIVOS, cuenta());
    const intento = intentoGuardado();
    respuestas = intento
      ? { ...intento.respuestas }
      : respuestasEnCurso(modulo, cuenta(), preguntas, preservarRespuestasEnCurso);
    dibujar();
    if (intento) motor.bloquearBotonCalificarModulo(modulo, intento.aciertos, intento.total || REACTIVOS);
    else motor.desbloquearBotonCalificarModulo(modulo, `Calificar y acreditar Módulo ${modulo} (${horas} horas)`);
    motor.renderizarResumenResultado({
      resultBoxId: examen.resultado,
      intento,
      tituloModulo: `Módulo ${modulo}`,
      horasModulo: horas,
      cuenta: cuenta(),
      alRespaldar: alAcreditar,
    });
    ultimaFirma = firma();
  }

  function decirResultado({ aprobado, aciertos, score }: Intento): void {
    anunciarResultado(examen.resultado, {
      tono: aprobado ? 'is-ok' : 'is-bad',
      dibujo: aprobado ? 'check_circle' : 'warning',
      titulo: aprobado
        ? `Has acreditado el Módulo ${modulo} con ${aciertos}/20 aciertos (${score}%).`
        : `Puntaje final obtenido: ${aciertos}/20 (${score}%).`,
      texto: aprobado
        ? `${textos.aprobado} Guardando tus ${horas} horas acreditadas en tu cuenta TESMOR...`
        : `Se requiere un mínimo de 80% (16 aciertos de 20) para acreditar ${textos.reprobado}`,
    });
  }

  function yaSeUso(): boolean {
    const usado = avisarSiYaSeUso(intentoGuardado(), envio);
    if (usado) inicializar();
    return usado;
  }

  async function calificar(): Promise<void> {
    const motor = window.BrivantaEvaluacionEngine;
    if (!motor || yaSeUso() || !parteAEstaCompleta(modulo)) return;
    if (!confirmarEnvio({ modulo, preguntas, respuestas, participante, textos: envio })) return;
    if (yaSeUso()) return; // in another tab, while this one asked
    const intento = motor.guardarIntento(modulo, corregir(preguntas, respuestas), cuenta());
    dibujar();
    motor.bloquearBotonCalificarModulo(modulo, intento.aciertos, intento.total);
    decirResultado(intento);
    ultimaFirma = firma();
    if (intento.aprobado) await acreditar(modulo, intento, cuenta(), alAcreditar);
  }

  alCargarProgreso((detalle) => {
    const boton = document.getElementById(examen.boton) as HTMLButtonElement | null;
    if (!document.getElementById(examen.contenedor)) return;
    const desfasado = boton !== null && boton.disabled !== (intentoGuardado() !== null);
    if (detalle.scopeChanged || detalle.requiereRerender || desfasado || firma() !== ultimaFirma)
      inicializar(seIdentifico(detalle));
  });

  return { inicializar, seleccionar, calificar, firma };
}
