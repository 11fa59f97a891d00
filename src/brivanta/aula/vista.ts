// Draws the classroom from the participant's progress.
import { html, render, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { CORREO_DE_SOPORTE } from '../../runtime/ajustes';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { redondear } from '../../runtime/formato/redondear';
import { icono } from '../../runtime/icono';
import { estaAbierto, estaAcreditado, type Progreso } from '../comun/datos/progreso';
import { cuentaDe, type Participante } from '../comun/datos/sesion';
import { escribirSiEsta } from '../comun/escribir-si-esta';
import { type Intento, obtenerIntento } from '../comun/examen/intentos';
import { HORAS_DEL_CURSO, MINIMO, MODULOS, paginaDeModulo, siSeReprueba } from '../comun/modulos';
import { poner } from '../comun/poner';
import { INSIGNIAS } from './insignias';

const ACCESO_ABIERTO = 'Acceso público abierto';
const FOLIO_EN_TRAMITE = 'TESMOR-2026-50H-VERIFICADO';

const ICONOS_MODULOS_AULA: Record<string, Icono> = Object.fromEntries(
  MODULOS.map((modulo) => [String(modulo.numero), modulo.icono]),
);

const numeroDe = (valor: unknown) => Number.parseFloat(String(valor ?? '')) || 0;

const porcentaje = (valor: number) => `${redondear(valor, 0)}%`;

function plantelDe(user: Participante, prog: Progreso): string {
  const plantel = String(prog.PlantelOrigen || user.institucion || '');
  if (plantel && plantel !== ACCESO_ABIERTO) return plantel;
  return user.tipoAcceso === 'PUBLICO' || prog.TipoAcceso === 'PUBLICO'
    ? 'Cuenta pública verificada'
    : 'Plantel TESMOR';
}

const estaCertificado = (estado: unknown, m5Completado: boolean) =>
  m5Completado || String(estado ?? '').toUpperCase() === 'APROBADO';

export const formatearEstadoCertificado = (estadoRaw: unknown, m5Completado: boolean): string =>
  estaCertificado(estadoRaw, m5Completado) ? 'Certificado emitido' : 'En curso';

type Estado = 'completed' | 'failed' | 'active' | 'locked';

const INSIGNIA_DE_ESTADO: Record<Estado, [Icono, string]> = {
  completed: ['check', 'Completado'],
  failed: ['cancel', 'Intento usado'],
  active: ['play_arrow', 'En curso'],
  locked: ['lock', 'Bloqueado'],
};

const accion = (num: number, estado: Estado, url: string): TemplateResult => {
  const id = `btnAccionM${num}`;
  if (estado === 'locked')
    return html`<button type="button" id=${id} class="tesmor-btn btn-primary is-icon" disabled aria-label="Módulo ${num} bloqueado" title="Acredita el módulo anterior para desbloquear">${icono('lock')}</button>`;
  return estado === 'active'
    ? html`<a id=${id} class="tesmor-btn btn-primary is-primary" href=${url} aria-describedby="cardM${num}">Ingresar ${icono('play_arrow')}</a>`
    : html`<a id=${id} class="tesmor-btn btn-primary ${estado === 'completed' ? 'is-done' : ''}" href=${url} aria-describedby="cardM${num}">Repasar ${icono('refresh')}</a>`;
};

function estadoDe(completado: boolean, desbloqueado: boolean, intento?: Intento | null): Estado {
  if (completado) return 'completed';
  if (!desbloqueado) return 'locked';
  return intento && !intento.aprobado ? 'failed' : 'active';
}

/** Draws a module's card. `intento` is this browser's own: the server hears only of exams that were passed. */
export function configurarModuloCard(
  num: number,
  completado: boolean,
  desbloqueado: boolean,
  url: string,
  intento?: Intento | null,
): void {
  const [tarjeta, dibujo, insignia, control] = ['cardM', 'iconM', 'statusM', 'btnAccionM'].map((id) =>
    document.getElementById(id + num),
  );
  if (!tarjeta || !dibujo || !insignia || !control) return;
  const estado = estadoDe(completado, desbloqueado, intento);
  const [icono_, texto] = INSIGNIA_DE_ESTADO[estado];
  tarjeta.className = estado === 'locked' ? 'module-card locked' : 'module-card';
  dibujo.className = `module-icon-box ${estado}`;
  poner(dibujo, html`${icono(completado ? 'check' : (ICONOS_MODULOS_AULA[num] ?? 'menu_book'))}`);
  insignia.className = `badge-status ${estado}`;
  const puntaje = estado === 'failed' ? `: ${porcentaje(Number(intento?.score))}` : '';
  poner(insignia, html`${icono(icono_)}${texto}${puntaje}`);
  escribirSiEsta(
    `notaM${num}`,
    puntaje &&
      `Se requiere ${MINIMO}% para acreditarlo: ${siSeReprueba(num)}. Si tienes dudas, escribe a ${CORREO_DE_SOPORTE}.`,
  );
  const lugar = document.createElement('div');
  render(accion(num, estado, url), lugar);
  control.replaceWith(...lugar.children);
}

function dibujarCertificado(emitido: boolean, folio: unknown): void {
  document.getElementById('aulaCertificadoBanner')?.classList.toggle('hidden', !emitido);
  if (emitido && document.getElementById('lblFolioAula')) escribir('lblFolioAula', String(folio || FOLIO_EN_TRAMITE));
}

export function actualizarUIConProgreso(user: Participante, prog: Progreso): void {
  const acreditados = MODULOS.filter(({ numero }) => estaAcreditado(prog, numero));
  const plantel = plantelDe(user, prog);
  mostrar(true, 'userProfileHeader');
  escribir('headerUserName', String(user.nombre || prog.NombreCompleto || 'Participante'));
  escribir('headerUserSchool', plantel);
  escribir('lblPlantelBanner', plantel);

  const avance = numeroDe(prog.PorcentajeAvance);
  escribir('lblPorcentaje', porcentaje(avance));
  porId('progressBarFill').style.width = `${Math.min(100, Math.max(0, avance))}%`;
  const horas = acreditados.reduce((suma, modulo) => suma + modulo.horas, 0);
  escribir('lblHorasCompletadas', `${horas} de ${HORAS_DEL_CURSO} horas acreditadas`);

  const termino = estaAcreditado(prog, MODULOS.length);
  const promedio = numeroDe(prog.ScorePromedio);
  escribir('lblEstadoCertificado', formatearEstadoCertificado(prog.EstadoCertificado, termino));
  escribir('lblScorePromedio', acreditados.length && promedio > 0 ? porcentaje(promedio) : 'Sin evaluar aún');
  dibujarCertificado(estaCertificado(prog.EstadoCertificado, termino), prog.FolioCertificado);

  for (const { numero } of MODULOS)
    configurarModuloCard(
      numero,
      estaAcreditado(prog, numero),
      estaAbierto(prog, numero),
      paginaDeModulo(numero),
      obtenerIntento(numero, cuentaDe(user)),
    );
  for (const [lugar, { modulos }] of INSIGNIAS.entries())
    document.getElementById(`badgeItem${lugar + 1}`)?.classList.toggle(
      'unlocked',
      modulos.every((modulo) => estaAcreditado(prog, modulo)),
    );
}
