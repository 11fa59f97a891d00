import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { cifrasDeAsistencia, tarjetaDeTasa } from '../comun/cifras-del-dia';
import { renglones, tarjetaGiratoria } from '../comun/tarjeta-giratoria';
import { CIFRAS_DE_CLASES, CIFRAS_DE_PLANTEL } from './cifras';

const sinDatos = (id: string) => ({ ...CIFRAS_DE_PLANTEL, ...CIFRAS_DE_CLASES })[id]?.[0] ?? '--';

const cifra = (id: string) => html`<span id="${id}" class="num">${sinDatos(id)}</span>`;

const permanencia = tarjetaDeTasa({
  titulo: 'Índice de permanencia escolar',
  jornada: 'Monitoreo institucional',
  idMedidor: 'circle-asistencia-plantel',
  idPorcentaje: 'kpi-plantel-porcentaje',
  porcentaje: sinDatos('kpi-plantel-porcentaje'),
  estado: '',
  texto: html`<p>Tasa global de asistencia y retención de alumnado activo en el plantel</p>
<p>Total de alumnos activos <b>${cifra('kpi-plantel-total-alumnos')}</b></p><p>Turno regular · Entradas sin salida: <b>${cifra('kpi-plantel-sin-salida')}</b></p>`,
  pie: html`<i class="en-vivo"></i>Plantel verificado · EWS Nivel A`,
});

const puntualidad = tarjetaGiratoria(
  {
    titulo: 'Puntualidad en puerta',
    idCifra: 'kpi-plantel-hora-promedio',
    cifra: sinDatos('kpi-plantel-hora-promedio'),
    texto: 'Hora promedio · En tiempo',
    contenido: renglones([
      ['Retardos', html`${cifra('kpi-plantel-retrasos')} · ${cifra('kpi-plantel-promedio-minutos')}`],
      ['Retraso máximo:', cifra('kpi-plantel-max-retraso')],
    ]),
    pie: '',
    pista: 'Toca para detalle',
  },
  {
    titulo: 'Detalle de puntualidad',
    renglones: [
      ['Tolerancia de acceso', 'La de cada horario'],
      ['Control en torniquetes', 'Activo'],
    ],
    pie: 'Tolerancia activa',
  },
);

const JUSTIFICACIONES: [string, string] = ['Revisar justificaciones', '/admin/justificaciones.html'];

const inasistencias = tarjetaGiratoria(
  {
    titulo: 'Inasistencias al plantel',
    idCifra: 'kpi-plantel-faltas',
    cifra: sinDatos('kpi-plantel-faltas'),
    texto: 'Alumnos con falta',
    contenido: renglones([
      ['Huella', cifra('kpi-plantel-huella')],
      ['Código QR', cifra('kpi-plantel-qr')],
      ['Manual', cifra('kpi-plantel-manual')],
    ]),
    pie: html`Días hábiles: ${cifra('kpi-plantel-dias')}`,
    pista: 'Toca para mitigar',
  },
  {
    titulo: 'Acciones de mitigación',
    enlaces: [
      JUSTIFICACIONES,
      ['Alumnos en riesgo (EWS)', '/admin/Seguimiento_ABC/alumnos-riesgo.html'],
      ['Notificar a tutores', '/admin/whatsapp-infobip.html'],
    ],
    pie: '100% verificado',
  },
);

export const cifrasDePlantel = cifrasDeAsistencia({
  id: 'cifras-plantel',
  titulo: 'Cifras del plantel',
  principal: permanencia,
  giratorias: [puntualidad, inasistencias],
});

/** Card that looks like a ticket: its stub is torn off along the perforation. */
const pase = html`
<article class="principal pase">
<div>
<header><h3>Pase de sesión escolar</h3><span id="ticket-codigo-sesion" class="num">TESMOR-CLS-2026</span><span class="tesmor-badge is-ok">Sesión verificada</span></header>
<div class="ruta">
<p><strong>PLANTEL</strong>Ingreso verificado</p>
<p><span class="tesmor-badge is-info">50 min sesión</span>Tránsito alumno a aula</p>
<p><strong>AULA</strong><span id="ticket-aula-materia">--</span></p>
</div>
${renglones([
  ['Horario asignado', html`<span id="ticket-horario">07:00 - 07:50</span>`],
  ['Grado y grupo', html`<span id="ticket-grado-grupo">--</span>`],
  ['Profesor titular', html`<span id="ticket-profesor">--</span>`],
  ['Turno escolar', html`<span id="ticket-turno">--</span>`],
  ['Asistencia efectiva', cifra('ticket-asistencia-porcentaje')],
])}
</div>
<div class="talon">${icono('qr_code_2')}<p><strong>Escáner en aula</strong>Pase de lista digital</p></div>
</article>`;

const cumplimiento = tarjetaGiratoria(
  {
    titulo: 'Cumplimiento en asignaturas',
    idCifra: 'kpi-clases-asistencias',
    cifra: sinDatos('kpi-clases-asistencias'),
    texto: 'Asistencias · Presencia total',
    contenido: renglones([
      ['Retardos aula · Tardanzas', cifra('kpi-clases-retardos')],
      ['Justificados:', cifra('kpi-clases-justificados')],
      ['Faltas:', cifra('kpi-clases-faltas')],
    ]),
    pie: html`En curso · ${cifra('kpi-clases-dias-con-clases')}`,
    pista: 'Toca para gestión',
  },
  {
    titulo: 'Supervisión académica',
    enlaces: [
      ['Coordinación docente', '/admin/jefe-docentes.html'],
      ['Horarios de clases', '/admin/horarios-clases.html'],
      JUSTIFICACIONES,
    ],
    pie: 'Gestión de aula',
  },
);

export const cifrasDeClases = cifrasDeAsistencia({
  id: 'cifras-clases',
  titulo: 'Cifras de clases',
  principal: pase,
  giratorias: [cumplimiento],
});
