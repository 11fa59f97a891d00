// The cards with the day's figures. Unknown ones read "--".
import { html, render } from 'lit-html';
import { barra } from '../../runtime/barra';
import { hoyNoHayClases } from '../../runtime/datos/dia-sin-clases';
import { escribir, porId } from '../../runtime/elementos';
import { escribirCifra } from '../../runtime/formato/cifra';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { minutosDelDia, SIN_HORA } from '../../runtime/formato/hora';
import { pluralizar } from '../../runtime/formato/texto';
import { icono } from '../../runtime/icono';
import type { Cifras } from '../comun/datos/cifras';
import { textoGradoYGrupo, textoHorario } from '../comun/datos/clases';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { irACentroQr, irAPaseDeLista } from '../comun/direcciones';

const SIN_DATO = '--';

const escrita = (cifra?: number) => (cifra === undefined ? SIN_DATO : escribirCifra(cifra));

const TONOS: Record<string, string> = { ACTIVA: 'is-ok', EN_CURSO: 'is-ok', FINALIZADA: '', CONCLUIDO: '' };

const estado = (codigo: string) => html`
  <span class="tesmor-badge ${TONOS[codigo] ?? 'is-warn'}"><span class="tesmor-dot"></span>${codigo.replace('_', ' ')}</span>`;

/** Shows how many students are present. Justified ones are not, but count in the percentage. */
function presentes(asistieron: number, justificados: number, total: number) {
  const porcentaje = total ? Math.round((asistieron / total) * 100) : 0;
  return html`
    <div class="presentes">${barra(porcentaje, 'text-brand')}
      <p class="num"><b>${asistieron - justificados}</b> de ${total} presentes${justificados ? `, ${pluralizar(justificados, 'justificado', 'justificados')}` : ''} · ${porcentaje}%</p></div>`;
}

const enlaces = (id?: ClaseDeHoy['id']) => html`
  <div class="acciones">
    <a class="tesmor-btn is-big" href=${irAPaseDeLista(id)}>${icono('fact_check')}Pasar lista</a>
    <a class="tesmor-btn is-big" href=${irACentroQr(id)} title="Centro QR">${icono('qr_code_2')}QR</a>
  </div>`;

function detalleDe(clase: ClaseDeHoy): string {
  const { aula, turno, inicio, fin } = clase;
  const grupo = `${textoGradoYGrupo(clase)}${turno && ` (${turno})`}`;
  const horas = inicio !== SIN_HORA && fin !== SIN_HORA && textoHorario(clase);
  return [aula ? `Aula ${aula}` : 'Sin aula', grupo, horas].filter(Boolean).join(' • ');
}

function deLaClase(clase: ClaseDeHoy) {
  const { id, materia, estado: estadoClase, totalAlumnos, asistieron } = clase;
  return html`
    ${estado(estadoClase)}
    <h2>${materia}</h2>
    <p class="detalle">${detalleDe(clase)}</p>
    ${asistieron === undefined ? '' : presentes(asistieron, clase.justificados, totalAlumnos)}
    ${enlaces(id)}`;
}

const diaLibre = (motivo: string) => html`
  <h2>${hoyNoHayClases(motivo)}</h2>
  <p class="detalle">Así está en el calendario escolar.</p>
  ${enlaces()}`;

const sinPendientes = () => html`
  ${estado('CONCLUIDO')}
  <h2>Sin clases pendientes hoy</h2>
  <p class="detalle">Has concluido tus sesiones del día escolar o no tienes horario asignado hoy.</p>
  ${enlaces()}`;

function tituloDe(clase: ClaseDeHoy | null | undefined): string {
  if (clase === null) return 'Hoy';
  const yaEmpezo = clase && clase.inicio !== SIN_HORA && minutosDelDia(clase.inicio) <= minutosDelDia(enLaEscuela());
  return yaEmpezo ? 'Clase en curso' : 'Próxima clase';
}

function contenidoDe(clase: ClaseDeHoy | null | undefined, sinClases?: string) {
  if (clase) return deLaClase(clase);
  if (sinClases) return diaLibre(sinClases);
  return clase === null ? sinPendientes() : html`<h2>${SIN_DATO}</h2>${enlaces()}`;
}

/**
 * Shows the current or next class; null when none is left today, nothing when that is unknown. `sinClases` is the
 * reason for a day off.
 */
export function mostrarProximaClase(clase: ClaseDeHoy | null | undefined, sinClases?: string): void {
  const tarjeta = porId('tarjeta-proxima-clase');
  const titulo = tituloDe(clase);
  tarjeta.ariaLabel = titulo;
  render(html`<p class="sobre">${titulo}</p>${contenidoDe(clase, sinClases)}`, tarjeta);
}

const tonoDe = (porcentaje: number) => (porcentaje >= 85 ? 'text-ok' : porcentaje >= 70 ? 'text-warn' : 'text-bad');

export function mostrarSaludDeAsistencia(
  { promedio, alumnos }: Cifras,
  { dictadas, total }: { dictadas?: number; total?: number },
): void {
  const porcentaje = promedio === undefined ? undefined : Math.round(promedio * 10) / 10;
  escribir('clases-dictadas', total ? `${escrita(dictadas)} de ${total} dictadas` : '');
  render(
    html`
      <p><strong>${porcentaje === undefined ? SIN_DATO : `${porcentaje}%`}</strong>
        ${alumnos === undefined ? '' : `${pluralizar(alumnos, 'alumno', 'alumnos')}, 30 días`}</p>
      ${barra(porcentaje, porcentaje === undefined ? '' : tonoDe(porcentaje))}`,
    porId('salud-asistencia'),
  );
}

export function mostrarAlertas(enAlerta?: number): void {
  const cifra = porId('alumnos-en-alerta');
  escribir('alumnos-en-alerta', escrita(enAlerta));
  cifra.classList.toggle('text-bad', Boolean(enAlerta));
}

/** Writes the day in a few sentences: classes, the next one, students at risk. */
function textoDelDia(clases?: number, proxima?: ClaseDeHoy | null, enAlerta?: number): string {
  if (clases === undefined) return SIN_DATO;
  if (clases === 0)
    return 'Hoy no tienes clases programadas. Es un momento ideal para asentar calificaciones pendientes o diseñar tus rúbricas con el Copiloto.';
  const aula = proxima?.aula && ` en Aula ${proxima.aula}`;
  return [
    `Hoy tienes ${clases} clases lectivas.`,
    proxima && `Tu siguiente sesión es ${proxima.materia} (${textoGradoYGrupo(proxima)})${aula}.`,
    enAlerta
      ? `Se detectaron ${enAlerta} alumnos con alerta preventiva de inasistencia en tus materias. Puedes generar citatorios institucionales en un toque.`
      : enAlerta === 0 && 'Tus grupos mantienen excelente puntualidad y cero alertas críticas de deserción hoy.',
  ]
    .filter(Boolean)
    .join(' ');
}

export const mostrarSugerencia = (...dia: Parameters<typeof textoDelDia>): void =>
  escribir('sugerencia-del-dia', textoDelDia(...dia));
