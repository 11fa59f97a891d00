import { html, render } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { vacio } from '../../../runtime/avisos/vacio';
import { porId } from '../../../runtime/elementos';
import { inicialesDe } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import { porPartes } from '../../../runtime/listas/por-partes';
import { ACREDITA, calificacionFinal, escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { enLugarDeLaClase } from '../clases/carga';
import { claseCargada } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { campoDeNota, type SituacionDeNota } from '../notas/campo-nota';
import { nivelSep } from '../notas/nivel-sep';
import { type Apunte, apuntar, borradorDe, type Escrito, escritoDe } from '../sin-guardar/borrador';
import { dictar, seDictaA } from './dictado';

const SIN_CLASE = vacio({
  icon: icono('assignment'),
  title: 'Selecciona una clase para capturar',
  description: 'Elige periodo, materia y grupo, y pulsa "Actualizar alumnos".',
});

const sinAlumnos = (periodo: string) =>
  vacio({
    icon: icono('groups'),
    title: `Este grupo no tiene alumnos en ${periodo}`,
    description: 'Cuando control escolar los inscriba, pulsa "Actualizar alumnos".',
  });

function escribirEnFila(alumno: AlumnoCalificado, apunte: Apunte): void {
  const clase = claseCargada();
  if (!clase) return;
  apuntar(clase, [[alumno, apunte]]);
  dibujar();
}

const situacionDe = (escrito: string): SituacionDeNota => {
  const valor = leerCalificacion(escrito);
  if (!escrito.trim()) return '';
  if (valor === undefined) return 'is-invalida';
  return calificacionFinal(valor) >= ACREDITA ? 'is-aprobada' : 'is-reprobada';
};

const valorDe = ({ target }: Event) => (target as HTMLInputElement).value;

function fila(alumno: AlumnoCalificado, lugar: number, apunte: Escrito) {
  const { id, nombre, control } = alumno;
  const situacion = situacionDe(apunte.calificacion);
  const nivel = nivelSep(escribirCalificacion(leerCalificacion(apunte.calificacion)));
  const conserva = apunte.calificacion.trim() ? '' : escribirCalificacion(alumno.final);
  return html`
    <tr>
      <td class="key">${lugar + 1}</td>
      <td class="name">
        <div><span class="iniciales" aria-hidden="true">${inicialesDe(nombre, 'AL')}</span>
        <span>${nombre}<span class="control">${control}</span></span></div>
      </td>
      <td class="nota">
        ${campoDeNota({
          de: nombre,
          valor: apunte.calificacion,
          sobre: 10,
          situacion,
          alEscribir: (calificacion) => escribirEnFila(alumno, { calificacion }),
        })}
      </td>
      <td class="nivel"><span class="sep-badge ${nivel.clase}" title=${conserva ? 'Una calificación guardada se puede cambiar, pero no retirar' : nivel.texto}>${conserva ? `Conserva ${conserva}` : `${nivel.siglas} • ${nivel.texto}`}</span></td>
      <td class="observacion">
        <div><input class="tesmor-input" autocomplete="off" placeholder="Retroalimentación u observaciones..." data-id=${id}
          aria-label="Observaciones de ${nombre}" .value=${live(apunte.observaciones)}
          @input=${(evento: Event) => escribirEnFila(alumno, { observaciones: valorDe(evento) })} />
        <button type="button" class="tesmor-btn is-icon ${seDictaA(alumno) ? 'is-danger animate-pulse' : 'is-quiet'}"
          title="Dictar nota por voz" aria-label="Dictar nota por voz para ${nombre}" aria-pressed=${seDictaA(alumno)}
          @click=${() => dictar(alumno)}>${icono('mic')}</button></div>
      </td>
    </tr>`;
}

/** Draws the students of the class, with saved and typed grades. */
export function dibujarRapida(): void {
  const clase = claseCargada();
  const borrador = clase ? borradorDe(clase) : {};
  render(
    clase?.alumnos.length
      ? html`
          <table class="tesmor-table tabla-notas">
            <thead><tr>
              <th class="key">#</th><th>Estudiante</th><th>Calificación parcial</th><th>Escala SEP</th><th>Observaciones y tutor</th>
            </tr></thead>
            <tbody>${porPartes(
              clase.alumnos,
              ({ id }) => id,
              (alumno, lugar) => fila(alumno, lugar, escritoDe(alumno, borrador)),
            )}</tbody>
          </table>`
      : clase
        ? sinAlumnos(clase.periodo)
        : enLugarDeLaClase(SIN_CLASE),
    porId('tabla-rapida'),
  );
}
