import { html } from 'lit-html';
import { botonPorId } from '../../../runtime/elementos';
import { redondear } from '../../../runtime/formato/redondear';
import { pluralizar } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import { insignias } from '../../../runtime/insignia';
import type { Columna } from '../../../runtime/listas/tabla';
import type { AlumnoEnRiesgo } from '../../comun/datos/monitoreo';
import { notificarTutoresDe } from '../acciones/aviso-riesgo';
import { aulaEnTabla } from '../aula';
import { ponerFilas } from './tabla';

const nivel = insignias({ CRÍTICO: ['CRÍTICO', 'bad'], ALTO: ['ALTO', 'warn'] });

const contacto = ({ tutor, telefono }: AlumnoEnRiesgo) =>
  (tutor || telefono) &&
  html`<div>${tutor}${telefono && html`<a href="tel:${telefono}" class="tesmor-link flex items-center gap-1">${icono('call')}${telefono}</a>`}</div>`;

const LISTA = {
  id: 'lista-directivo-riesgo',
  clave: ({ control }: AlumnoEnRiesgo) => control,
  vacia: 'No se detectan alumnos en riesgo para este filtro',
  columnas: [
    { titulo: 'Estudiante', papel: 'nombre', celda: ({ nombre }) => nombre },
    { titulo: 'Nivel de riesgo', papel: 'estado', celda: ({ nivel: suyo }) => nivel(suyo) },
    {
      titulo: 'Inasistencias (15 d)',
      celda: ({ faltas }) =>
        html`<span class="font-semibold text-bad-ink">${pluralizar(faltas, 'falta', 'faltas')}</span>`,
    },
    {
      titulo: 'Calificación',
      celda: ({ calificacion }) => (calificacion > 0 ? redondear(calificacion).toFixed(1) : 'Sin calif.'),
    },
    { titulo: 'Contacto tutor', celda: contacto },
    { titulo: 'Grupo / turno', celda: aulaEnTabla },
    { titulo: 'No. control', celda: ({ control }) => control },
  ] satisfies Columna<AlumnoEnRiesgo>[],
};

let mostrados: AlumnoEnRiesgo[] = [];

export function dibujarRiesgo(alumnos: AlumnoEnRiesgo[]): void {
  mostrados = alumnos;
  botonPorId('btn-notificar-riesgo').disabled = alumnos.length === 0;
  ponerFilas(LISTA, alumnos);
}

export const prepararAvisoDeRiesgo = (): void =>
  botonPorId('btn-notificar-riesgo').addEventListener('click', () => notificarTutoresDe(mostrados));
