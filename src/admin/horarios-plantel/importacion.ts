import { html } from 'lit-html';
import { texto } from '../../runtime/registro';
import { pedirRelevosDelPlantel } from '../comun/datos/horarios-plantel';
import type { Fila } from '../comun/datos/importacion-horarios';
import { DE_LUNES_A_VIERNES } from '../comun/horarios/dias';
import { CAMPO_DIA, CAMPO_GRUPO } from '../comun/horarios/importar/borrador';
import { pedirAutorizacion } from '../comun/horarios/importar/dialogos';
import { elegirLoQueCede } from '../comun/horarios/importar/que-trae';
import type { Importacion } from '../comun/horarios/importar/tipos';
import { descargarPlantilla } from '../comun/plantilla';
import { MIENTRAS_TOLERA, toleraDemasiado } from './reglas';

/** Makes the example of a group's week, which ends earlier on Fridays. */
const semana = (clase: string[], hasta: readonly [string, string], ...horas: string[]) =>
  DE_LUNES_A_VIERNES.map((dia) => [...clase, dia, ...horas, dia === 'Viernes' ? hasta[1] : hasta[0]]);

const descargarJornadas = () =>
  descargarPlantilla({
    archivo: 'Plantilla_Jornadas_Plantel_Tesmor.xlsx',
    nombre: 'JornadasPlantel',
    filas: [
      ['Grupo', 'Turno', 'Día', 'Hora Entrada', 'Tolerancia', 'Hora Límite', 'Hora Salida'],
      ...semana(['3°A', 'Matutino'], ['14:00', '13:00'], '07:00', '07:15', '07:30'),
      ...semana(['3°B', 'Vespertino'], ['20:30', '19:30'], '14:00', '14:15', '14:30'),
    ],
    encabezado: 1,
    anchos: [12, 14, 14, 15, 15, 15, 15],
  });

const hora = (nombre: string, etiqueta: string, siFalta?: string) => ({
  titulo: etiqueta,
  campos: [{ nombre, etiqueta, tipo: 'hora' as const, siFalta }],
});

function autorizar(filas: readonly Fila[], ceden: number) {
  const larga = filas.find((fila) =>
    toleraDemasiado({ entrada: texto(fila, 'horaEntrada'), tolerancia: texto(fila, 'tolerancia') }),
  );
  return pedirAutorizacion({
    titulo: '¿Autorizar jornadas escolares?',
    contenido: html`<p>Se implementarán formalmente <b>${filas.length} jornadas del plantel</b> en Tesmor${ceden ? `, desde hoy y en lugar de ${ceden} que ya había` : ''}.</p>
      ${larga ? html`<p class="mt-3"><b>Hay tolerancia hasta las ${larga.tolerancia}.</b> ${MIENTRAS_TOLERA}</p>` : ''}`,
  });
}

export const IMPORTACION: Importacion = {
  semana: 'horarios',
  invitacion: 'Haz clic o arrastra aquí tu horario de plantel (Excel, PDF o imagen)',
  plantilla: { texto: 'Descargar plantilla de jornadas (.xlsx)', descargar: descargarJornadas },
  leyendo: [
    'Digitalizando y procesando jornadas...',
    'La IA está detectando días, turnos y márgenes de tolerancia horaria.',
  ],
  columnas: [
    { titulo: 'Grupo y turno', campos: [{ ...CAMPO_GRUPO, etiqueta: 'Grupo y turno' }] },
    { titulo: 'Día', campos: [CAMPO_DIA] },
    hora('horaEntrada', 'Entrada', 'sin hora de entrada. Por favor escríbela o descarta la fila.'),
    hora('tolerancia', 'Tolerancia'),
    hora('horaLimite', 'Límite'),
    hora('horaSalida', 'Salida', 'sin hora de salida. Por favor escríbela o descarta la fila.'),
  ],
  resumen: ({ length }) => html`
    <p class="mb-3 flex flex-wrap items-center gap-x-3 gap-y-1"><strong>Jornadas detectadas:</strong>
      <span class="tesmor-badge is-info">${length} detectados</span>
      <span class="text-sm text-ink-2">Revisa o modifica los valores antes de autorizar</span></p>`,
  vacio: 'No hay jornadas para implementar',
  async revisar(filas) {
    const relevos = await pedirRelevosDelPlantel(filas);
    const grupos = relevos.flatMap((relevo) => relevo.grupos);
    return async () => {
      const ceden = await elegirLoQueCede(grupos, ['jornada', 'jornadas']);
      const autorizadas = ceden && (await autorizar(filas, ceden.length));
      return autorizadas ? { ceden: ceden.map(({ id }) => id) } : undefined;
    };
  },
  mientras: 'Guardando en Tesmor...',
  siSeNiega: 'Error al implementar jornadas',
  hecho: {
    titulo: '¡Jornadas implementadas!',
    texto: (cuantas) => `Se programaron exitosamente ${cuantas} jornadas de plantel.`,
  },
};
