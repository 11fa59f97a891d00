// Asks about grades that are probably slips: a number above 10 is read on the scale of 0 to 100, but 12 hardly means 1.2, and 1
// is mostly a 10 whose last key was missed.
import { html, nothing } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { enfocar } from '../../../runtime/dialogos/enfoque';
import { porId } from '../../../runtime/elementos';
import { escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { ClaseCargada } from '../clases/clase-cargada';
import { CREIBLE_SOBRE_CIEN } from '../notas/escala';
import { borradorDe, escritoDe } from '../sin-guardar/borrador';

/** Names the doubtful grades and asks whether they are meant. False when the teacher wants to correct them. */
export async function sonLasQueQueria(clase: ClaseCargada): Promise<boolean> {
  const borrador = borradorDe(clase);
  const dudosas = clase.alumnos.flatMap((alumno, lugar) => {
    const escrita = escritoDe(alumno, borrador).calificacion.trim();
    const valor = leerCalificacion(escrita) ?? 0;
    const dicha = `${alumno.nombre}: ${escrita} sería ${escribirCalificacion(valor)}`;
    const esSobreCien = valor > 10;
    return escrita === '1' || (esSobreCien && valor < CREIBLE_SOBRE_CIEN) ? { lugar, dicha, esSobreCien } : [];
  });
  const [primera] = dudosas;
  if (!primera) return true;
  const explicacion = html`<p class="mb-3">Lo que pasa de 10 se toma como calificación de 0 a 100.</p>`;
  const seguir = await confirmar({
    titulo: '¿Son correctas estas calificaciones?',
    contenido: html`${dudosas.some(({ esSobreCien }) => esSobreCien) ? explicacion : nothing}
      <ul class="font-semibold">${dudosas.map(({ dicha }) => html`<li>${dicha}</li>`)}</ul>`,
    confirmar: 'Sí, publicar',
    cancelar: 'Corregir',
    enfocaCancelar: true,
  });
  if (!seguir) enfocar(porId('tabla-rapida').querySelectorAll<HTMLElement>('.campo-nota')[primera.lugar] ?? null);
  return seguir;
}
