import { escribir } from '../../runtime/elementos';
import { textoElegido } from '../../runtime/formulario/texto-elegido';
import { type CifrasDeClases, pedirCifrasDeClases } from '../comun/datos/reportes';
import { CIFRAS_DE_CLASES, escribirCifras } from './cifras';
import type { Tablero } from './tablero';

interface ConFiltros extends CifrasDeClases {
  grupo: string;
  turno: string;
}

export const clases: Tablero<ConFiltros> = {
  modo: 'clases',
  mientras: 'Consultando estadísticas de clases...',
  siFalla: 'Error al cargar datos de clases',
  series: ['clases-tendencia', 'clases-materias', 'clases-profesores', 'clases-estados', 'clases-metodos'],
  lugarDelRanking: 'clases-ranking-body',
  async pedirCifras(consulta, corte) {
    const filtros = { grupo: textoElegido('filter-grupo'), turno: textoElegido('filter-turno') };
    return { ...(await pedirCifrasDeClases(consulta, corte)), ...filtros };
  },
  ponerCifras(cifras, { 'clases-materias': [materia] = [], 'clases-profesores': profesores = [] }) {
    escribirCifras(CIFRAS_DE_CLASES, cifras);
    escribir('ticket-grado-grupo', cifras?.grupo || '--');
    escribir('ticket-turno', cifras?.turno || '--');
    escribir('ticket-aula-materia', materia || '--');
    // Of several teachers nobody knows who gives that subject.
    escribir('ticket-profesor', (profesores.length === 1 && profesores[0]) || '--');
  },
};
