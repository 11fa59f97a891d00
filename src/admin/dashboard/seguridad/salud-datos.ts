import { html } from 'lit-html';
import { escribir, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { conMiles } from '../../../runtime/formato/texto';
import { pedirSaludDeDatos, type SaludDeDatos } from '../../comun/datos/seguridad';
import { mostrarSiHayDatos } from '../tablero/lienzo';
import { llenar } from '../tablero/llenar';

const ahora = formatoDeFecha('d/M/yyyy, hh:mm:ss a.m.');

function calificar(incidencias: number) {
  const { classList } = porId('salud-badge');
  escribir('salud-badge', incidencias ? `⚠️ ${conMiles(incidencias)} incidencias` : '✅ Saludable');
  classList.toggle('is-warn', incidencias > 0);
  classList.toggle('is-ok', incidencias === 0);
  classList.remove('invisible');
}

/** Writes the card's front, and gives its back. */
function dibujar(salud?: SaludDeDatos) {
  mostrarSiHayDatos('dash_salud_datos', salud !== undefined);
  if (!salud) return '';
  const faltantes: [texto: string, cuantos: number][] = [
    ['Asistencia nula', salud.sinAsistencia],
    ['Fecha nula', salud.sinFecha],
    ['Alumno nulo', salud.sinAlumno],
    ['Horario nulo', salud.sinHorario],
  ];
  escribir('salud-total', conMiles(salud.registros));
  escribir('salud-alumnos', conMiles(salud.alumnos));
  escribir('salud-fecha', salud.verificados || ahora(enLaEscuela()));
  calificar(faltantes.reduce((suma, [, cuantos]) => suma + cuantos, 0));
  return html`
    <dl>${faltantes.map(
      ([texto, cuantos]) => html`
      <div><dt>${texto}</dt><dd class=${cuantos ? 'text-bad-ink' : 'text-ok-ink'}>${conMiles(cuantos)}</dd></div>`,
    )}</dl>`;
}

export const cargarSaludDatos = () =>
  llenar({
    id: 'salud-detalle',
    pedir: pedirSaludDeDatos,
    dibujar,
    siFalla: 'No se pudo verificar la salud de los datos.',
  });
