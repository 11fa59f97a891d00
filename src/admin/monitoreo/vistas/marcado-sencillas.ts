import { html } from '../../../pages/html';
import { cifrasDeAsistencia } from '../../comun/cifras-del-dia';
import type { Vista } from '../../comun/datos/monitoreo';
import { tarjetaGiratoria } from '../../comun/tarjeta-giratoria';

interface Tarjeta {
  /** Name by which the view's script writes the figure. */
  cifra: string;
  titulo: string;
  texto: string;
  esImporte?: boolean;
  pie: string;
  reverso: Parameters<typeof tarjetaGiratoria>[1];
}

interface VistaSencilla {
  vista: Vista;
  /** Title of the figures, for those who hear the page. */
  cifras: string;
  tarjetas: Tarjeta[];
  tabla: string;
}

const REPORTES = '/admin/reportes-estadisticas.html';
const alaTabla = (vista: Vista) => `#tabla-${vista}`;

const VISTAS: VistaSencilla[] = [
  {
    vista: 'jefe-docentes',
    cifras: 'Clases del día',
    tarjetas: [
      {
        cifra: 'total',
        titulo: 'Clases hoy',
        texto: 'Total programadas en la fecha',
        pie: 'Horarios activos',
        reverso: {
          titulo: 'Gestión horarios',
          enlaces: [
            ['Horarios de clase', '/admin/horarios-clases.html'],
            ['Pase de lista', '/admin/asistencia-clases.html'],
          ],
          pie: 'Docencia',
        },
      },
      {
        cifra: 'en-curso',
        titulo: 'En curso',
        texto: 'Sesiones activas en tiempo',
        pie: 'Aulas ocupadas',
        reverso: {
          titulo: 'Supervisión vivo',
          enlaces: [
            ['Bitácora de clases', '/admin/asistencia-clases.html'],
            ['Asignación de aulas', '/admin/asignaciones.html'],
          ],
          pie: 'Actividad',
        },
      },
      {
        cifra: 'retrasos',
        titulo: 'Con retraso',
        texto: 'Pase de lista pendiente',
        pie: 'Alerta preventiva',
        reverso: {
          titulo: 'Acción directiva',
          enlaces: [['Notificar a docentes', alaTabla('jefe-docentes')]],
          pie: 'Retrasos',
        },
      },
      {
        cifra: 'no-impartidas',
        titulo: 'No impartidas',
        texto: 'Ausencias registradas',
        pie: 'Incidencia crítica',
        reverso: { titulo: 'Protocolo ausencia', enlaces: [['Reporte de ausencias', REPORTES]], pie: 'Incidencias' },
      },
    ],
    tabla: 'Supervisión aulas',
  },
  {
    vista: 'control-escolar',
    cifras: 'Cifras de control escolar',
    tarjetas: [
      {
        cifra: 'alumnos',
        titulo: 'Matrícula activa',
        texto: 'Alumnos regulares en ciclo activo',
        pie: 'Control escolar',
        reverso: {
          titulo: 'Padrón escolar',
          enlaces: [
            ['Directorio de alumnos', '/admin/alumnos.html'],
            ['Gestión de grupos', '/admin/gestion-academica.html'],
          ],
          pie: 'Matrícula',
        },
      },
      {
        cifra: 'justificaciones',
        titulo: 'Justificaciones',
        texto: 'Pendientes por validar',
        pie: 'Trámites médicos/legales',
        reverso: {
          titulo: 'Gestión trámites',
          enlaces: [
            ['Validar justificantes', '/admin/asistencia-plantel.html'],
            ['Impacto en clases', '/admin/asistencia-clases.html'],
          ],
          pie: 'Justificaciones',
        },
      },
      {
        cifra: 'riesgo',
        titulo: 'Riesgo ordinario',
        texto: 'Asistencia acumulada menor al 80%',
        pie: 'Límite derecho a examen',
        reverso: {
          titulo: 'Prevención alertas',
          enlaces: [
            ['Seguimiento ABC', '/admin/Seguimiento_ABC/index.html'],
            ['Actas de inasistencia', REPORTES],
          ],
          pie: 'Riesgo académico',
        },
      },
    ],
    tabla: 'Riesgo ordinario (asistencia menor al 80%)',
  },
  {
    vista: 'finanzas',
    cifras: 'Cifras de finanzas',
    tarjetas: [
      {
        cifra: 'hoy',
        titulo: 'Ingresos hoy',
        esImporte: true,
        texto: 'Pagos registrados en la fecha',
        pie: 'Caja escolar',
        reverso: { titulo: 'Operaciones caja', enlaces: [['Cortes del día', alaTabla('finanzas')]], pie: 'Ingresos' },
      },
      {
        cifra: 'recaudado',
        titulo: 'Total recaudado',
        esImporte: true,
        texto: 'Acumulado del ciclo activo',
        pie: 'Balance financiero',
        reverso: {
          titulo: 'Estados cuenta',
          enlaces: [['Reporte financiero', '/admin/cobranza/reportes.html']],
          pie: 'Recaudación',
        },
      },
      {
        cifra: 'vencido',
        titulo: 'Cartera vencida',
        esImporte: true,
        texto: 'Cargos pendientes o vencidos',
        pie: 'Saldo por recuperar',
        reverso: {
          titulo: 'Convenios saldos',
          enlaces: [['Alumnos con adeudos', '/admin/alumnos.html']],
          pie: 'Cobranza',
        },
      },
    ],
    tabla: 'Cortes caja',
  },
  {
    vista: 'servicio-social',
    cifras: 'Cifras de servicio social',
    tarjetas: [
      {
        cifra: 'total',
        titulo: 'Total alumnos',
        texto: 'Expedientes registrados',
        pie: 'Población en servicio',
        reverso: {
          titulo: 'Padrón prestadores',
          enlaces: [['Directorio escolar', '/admin/alumnos.html']],
          pie: 'Servicio social',
        },
      },
      {
        cifra: 'en-proceso',
        titulo: 'En proceso',
        texto: 'Cumpliendo horas',
        pie: 'Seguimiento de avance',
        reverso: {
          titulo: 'Control horas',
          enlaces: [['Ver expedientes', alaTabla('servicio-social')]],
          pie: 'En proceso',
        },
      },
      {
        cifra: 'por-liberar',
        titulo: 'Por liberar',
        texto: '100% de horas cubiertas',
        pie: 'Dictamen favorable',
        reverso: {
          titulo: 'Emisión cartas',
          enlaces: [['Generar constancias', alaTabla('servicio-social')]],
          pie: 'Liberación',
        },
      },
      {
        cifra: 'liberados',
        titulo: 'Liberados',
        texto: 'Trámite concluido',
        pie: 'Servicio acreditado',
        reverso: {
          titulo: 'Archivo escolar',
          enlaces: [['Historial institucional', '/admin/servicio-social.html']],
          pie: 'Concluidos',
        },
      },
    ],
    tabla: 'Servicio social',
  },
  {
    vista: 'apoyo',
    cifras: 'Cifras de los accesos',
    tarjetas: [
      {
        cifra: 'accesos',
        titulo: 'Accesos hoy',
        texto: 'Marcajes en torniquete',
        pie: 'Afluencia en puerta',
        reverso: {
          titulo: 'Control accesos',
          enlaces: [['Bitácora de accesos', '/admin/asistencia-plantel.html']],
          pie: 'Puerta',
        },
      },
      {
        cifra: 'en-plantel',
        titulo: 'En plantel',
        texto: 'Población en instalaciones',
        pie: 'Aforo en tiempo real',
        reverso: { titulo: 'Control aforo', enlaces: [['Entradas y salidas', alaTabla('apoyo')]], pie: 'Aforo' },
      },
      {
        cifra: 'retardos',
        titulo: 'Retardos',
        texto: 'Fuera del margen de tolerancia',
        pie: 'Puntualidad',
        reverso: {
          titulo: 'Prefectura',
          enlaces: [['Pases de retardo', '/admin/asistencia-plantel.html']],
          pie: 'Retardos',
        },
      },
    ],
    tabla: 'Registro torniquetes',
  },
];

const tarjeta = (vista: Vista, { cifra, reverso, ...frente }: Tarjeta) =>
  tarjetaGiratoria({ ...frente, idCifra: `${vista}-${cifra}`, cifra: '--', pista: 'Toca para opciones' }, reverso);

/** Views that are a few figures and one table. */
export const vistasSencillas = html`${VISTAS.map(
  ({ vista, cifras, tarjetas, tabla }) => html`
<div id="vista-${vista}" class="hidden">
${cifrasDeAsistencia({ id: `cifras-${vista}`, titulo: cifras, giratorias: tarjetas.map((una) => tarjeta(vista, una)) })}
<section id="tabla-${vista}" class="tesmor-card is-list overflow-clip" aria-labelledby="tabla-${vista}-titulo">
<header class="p-4"><h2 id="tabla-${vista}-titulo" class="text-lg">${tabla}</h2></header>
<div id="lista-${vista}"></div>
</section>
</div>`,
)}`;
