/*
 * Fills in the course certificate and decides when it is seen. Two paths lead to the same
 * rendering: a last exam just credited, and a page load whose progress shows the course as
 * finished. Values of unknown type are turned into trimmed text first, and a blank one has a
 * fallback, so a certificate can be drawn from no data at all. The address parameter
 * verCertificado=1 marks a visitor who came for it; on load, only they are taken to it or told
 * that it did not arrive.
 */
import { html, nothing, render } from 'lit-html';
import { ORIGEN_DE_CODIGOS_QR, ORIGEN_PUBLICO } from '../../runtime/ajustes';
import { conEspera } from '../../runtime/controles';
import { esperar } from '../../runtime/esperar';
import { formatearFecha, leerMomento } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { desplazarHasta } from '../../runtime/movimiento';
import type { Registro } from '../../runtime/registro';
import { estaAcreditado } from '../comun/datos/progreso';
import { type Participante, participanteActual } from '../comun/datos/sesion';
import { escribirSiEsta } from '../comun/escribir-si-esta';
import { alCargarProgreso, alFaltarProgreso } from '../comun/evento';
import { moduloNumero } from '../comun/modulos';
import { irAUnidad } from '../comun/unidades';

const MODULO = 5;
const UNIDAD_DEL_CERTIFICADO = 4;
const SIN_NOMBRE = 'Participante acreditado';
const SIN_FOLIO = 'TESMOR-2026-50H';

/** Time to see the certificate before a dialog covers it. */
const LECTURA_MS = 800;

interface Certificado {
  nombre?: unknown;
  folio?: unknown;
  /** Time at which the course was finished; today's date stands for an unknown one. */
  fecha?: unknown;
  scrollToCert?: boolean;
}

/**
 * null and undefined become empty text and not the words "null" or "undefined", so the fallbacks
 * after || apply to them too.
 */
const textoDe = (valor: unknown) => String(valor ?? '').trim();

export const resolverNombreCertificado = (preferido?: unknown): string =>
  textoDe(preferido) || participanteActual().nombre || SIN_NOMBRE;

/** Writes the day by local time: in the server's time zone an evening's pass is another day's. */
function diaDe(fecha: unknown): string {
  const momento = leerMomento(textoDe(fecha));
  return formatearFecha(Number.isNaN(momento.getTime()) ? new Date() : momento);
}

function direccionDelQr(folio: string): string {
  // A page opened from a file has no http origin, and a code made from that would lead nowhere.
  const origen = /^https?:\/\//i.test(location.origin) ? location.origin : ORIGEN_PUBLICO;
  const verificacion = `${origen}/verificar-certificado?folio=${encodeURIComponent(folio)}`;
  // The folio is encoded twice, once as a parameter of the verification address and again with
  // that whole address: A/1 becomes A%2F1 and then A%252F1. With a single pass, the service that
  // draws the code would decode the folio too early.
  return `${ORIGEN_DE_CODIGOS_QR}/v1/create-qr-code/?size=120x120&data=${encodeURIComponent(verificacion)}`;
}

export function renderizarCertificadoOficial({ nombre, folio, fecha, scrollToCert }: Certificado = {}): void {
  const suFolio = textoDe(folio) || SIN_FOLIO;
  escribirSiEsta('certNombreUsuario', resolverNombreCertificado(nombre));
  escribirSiEsta('certFolio', suFolio);
  escribirSiEsta('certFecha', diaDe(fecha));
  const codigo = document.getElementById('certQrImg') as HTMLImageElement | null;
  if (codigo) codigo.src = direccionDelQr(suFolio);
  const certificado = document.getElementById('certificateContainer');
  certificado?.classList.remove('hidden');
  if (certificado && scrollToCert) desplazarHasta(certificado);
}

/** Shows the certificate once the server has credited the last exam. */
export async function entregarCertificado({ user, folioCertificado }: Registro): Promise<void> {
  // The folio that came with the credited exam wins; the engine's attempt is asked only when there
  // is none.
  renderizarCertificadoOficial({
    nombre: (user as Participante | undefined)?.nombre,
    folio: folioCertificado || window.BrivantaEvaluacionEngine?.obtenerIntento(MODULO)?.folio,
    scrollToCert: true,
  });
  await esperar(LECTURA_MS);
  alert(moduloNumero(MODULO).acreditado.join('\n'));
}

const vinoPorEl = () => new URLSearchParams(location.search).get('verCertificado') === '1';

function avisarQueNoLlego(): void {
  const lugar = document.getElementById('avisoCertificado');
  if (!lugar || !vinoPorEl()) return;
  const reintentar = ({ currentTarget }: Event) =>
    conEspera(currentTarget as HTMLButtonElement, 'Reintentando...', async () =>
      window.BrivantaEvaluacionEngine?.sincronizarSesionModulo(),
    );
  render(
    html`<div class="tesmor-notice is-warn mb-4">${icono('cloud_off')}<p class="grow">No pudimos traer tu certificado.</p><button type="button" class="tesmor-btn" @click=${reintentar}>Reintentar</button></div>`,
    lugar,
  );
  desplazarHasta(lugar, 'nearest');
}

/** Shows the certificate to whoever has finished the course, at once if they came for it. */
export function mostrarSiTermino(): void {
  alFaltarProgreso(avisarQueNoLlego);
  alCargarProgreso(({ user, progreso }) => {
    // Progress can arrive after an attempt that failed, so the notice is emptied first, whatever
    // the progress says.
    const aviso = document.getElementById('avisoCertificado');
    if (aviso) render(nothing, aviso);
    if (!progreso || !estaAcreditado(progreso, MODULO)) {
      // Also covers a certificate that was already showing when progress without the accreditation
      // arrives.
      document.getElementById('certificateContainer')?.classList.add('hidden');
      return;
    }
    // The unit is opened before the rendering, because that ends with the scroll to the
    // certificate.
    if (vinoPorEl()) irAUnidad(UNIDAD_DEL_CERTIFICADO);
    renderizarCertificadoOficial({
      nombre: user?.nombre,
      folio: progreso.FolioCertificado,
      fecha: progreso.FechaFinalizacion || progreso.FechaActualizacion,
      scrollToCert: vinoPorEl(),
    });
  });
}
