// The departments' inboxes, each with all that tells it from the others.
import type { Icono } from '../../../estilos/iconos';
import type { Tono } from '../../../runtime/insignia';
import type { AlertaPersonal } from '../datos/alertas-personal';

type Prueba = (alerta: AlertaPersonal) => boolean;

/** Look of the alerts that pass a test. The first family that fits counts. */
interface Familia {
  es: Prueba;
  icono: Icono;
  tono: Tono;
}

export interface Departamento {
  /** Role of the staff whom it is for. */
  rol: number;
  lista: string;
  insignia: string;
  /** Class of the filters' buttons. */
  filtro: string;
  marcarTodas: string;
  mientras: string;
  sinAlertas: [titulo: string, linea: string];
  filtros: [clave: string, texto: string, pasa: Prueba][];
  familias: Familia[];
  /** Colour of the badge that names the alert's type. */
  tonoDelTipo: (alerta: AlertaPersonal) => Tono;
  /** Its cards name the teacher too. */
  conProfesor?: boolean;
}

const todas = () => true;
const esDeTipo =
  (...tipos: string[]): Prueba =>
  ({ tipo }) =>
    tipos.includes(tipo);
const contiene =
  (parte: string): Prueba =>
  ({ tipo }) =>
    tipo.includes(parte);

const esDiscrepancia = esDeTipo('DISCREPANCIA_AULA');
const esCritica: Prueba = (alerta) => alerta.prioridad === 'critical' || esDiscrepancia(alerta);

export const JEFATURA: Departamento = {
  rol: 7,
  lista: 'buzon-alertas-feed',
  insignia: 'badge-buzon-docentes',
  filtro: 'filter-buzon-btn',
  marcarTodas: 'btn-marcar-todas-buzon',
  mientras: 'Cargando buzón de alertas académicas...',
  sinAlertas: ['Sin alertas pendientes en esta categoría', 'El radar académico se encuentra al día y en sincronía.'],
  filtros: [
    ['todos', 'Todas las alertas', todas],
    ['critical', 'Críticas', esCritica],
    ['pases', 'Pases pendientes', esDeTipo('DOCENTE_PASE_PENDIENTE', 'DOCENTE_RETARDO')],
    ['discrepancias', 'Discrepancias', esDiscrepancia],
  ],
  familias: [
    { es: esCritica, icono: 'shield', tono: 'bad' },
    { es: ({ prioridad }) => ['high', 'warning'].includes(prioridad), icono: 'warning', tono: 'warn' },
    { es: todas, icono: 'notifications', tono: 'info' },
  ],
  tonoDelTipo: (alerta) => (esCritica(alerta) ? 'bad' : 'warn'),
  conProfesor: true,
};

const esAdeudo: Prueba = ({ tipo, prioridad }) => tipo === 'COBRANZA_ADEUDO_CRITICO' || prioridad === 'warning';

export const TESORERIA: Departamento = {
  rol: 8,
  lista: 'buzon-finanzas-feed',
  insignia: 'badge-buzon-finanzas',
  filtro: 'filter-buzon-fin-btn',
  marcarTodas: 'btn-marcar-todas-finanzas',
  mientras: 'Cargando buzón de notificaciones de cobranza...',
  sinAlertas: [
    'Sin avisos de tesorería en esta categoría',
    'La cobranza y los cortes de caja se encuentran conciliados.',
  ],
  filtros: [
    ['todos', 'Todas las alertas', todas],
    ['pagos', 'Pagos recibidos', contiene('PAGO')],
    ['cortes', 'Cortes de caja', contiene('CORTE')],
    ['adeudos', 'Cartera vencida', contiene('ADEUDO')],
  ],
  familias: [
    { es: esDeTipo('COBRANZA_CORTE_CAJA'), icono: 'point_of_sale', tono: 'info' },
    { es: esAdeudo, icono: 'warning', tono: 'bad' },
    { es: todas, icono: 'check_circle', tono: 'ok' },
  ],
  tonoDelTipo: (alerta) => (esAdeudo(alerta) ? 'bad' : 'ok'),
};

export const cumplioSusHoras = esDeTipo('SERVICIO_SOCIAL_480_HORAS');
const debeReporte = esDeTipo('SERVICIO_SOCIAL_REPORTE_PENDIENTE');

export const VINCULACION: Departamento = {
  rol: 9,
  lista: 'buzon-ss-feed',
  insignia: 'badge-buzon-ss',
  filtro: 'filter-buzon-ss-btn',
  marcarTodas: 'btn-marcar-todas-ss',
  mientras: 'Cargando buzón de servicio social...',
  sinAlertas: [
    'Sin avisos pendientes en esta categoría',
    'Todos los expedientes de servicio social se encuentran al corriente.',
  ],
  filtros: [
    ['todos', 'Todos los avisos', todas],
    ['480h', 'Listos para liberar (480h)', (una) => cumplioSusHoras(una) || una.titulo.includes('480')],
    ['reportes', 'Reportes atrasados', (una) => debeReporte(una) || una.titulo.includes('bimestral')],
    ['nuevos', 'Nuevos registros', esDeTipo('SERVICIO_SOCIAL_NUEVO_REGISTRO')],
  ],
  familias: [
    { es: cumplioSusHoras, icono: 'workspace_premium', tono: 'warn' },
    { es: (una) => debeReporte(una) || una.prioridad === 'warning', icono: 'pending_actions', tono: 'bad' },
    { es: todas, icono: 'diversity_3', tono: 'info' },
  ],
  tonoDelTipo: (alerta) => (cumplioSusHoras(alerta) ? 'warn' : 'info'),
};
