import { html } from 'lit-html';
import type { Paso } from './registro';

/** Steps of the screens' own tours, by their ids. The card numbers the titles. */
export const PASOS: Record<string, Paso[]> = {
  'pase-lista': [
    {
      target: '.clases-container:has(.clase-card)',
      title: 'Elige tu clase del día',
      content: 'Aquí están tus clases de hoy. Toca una para ver a sus alumnos y pasar lista.',
      placement: 'right',
    },
    {
      target: '.asist-grid',
      title: 'Registro con un solo toque',
      content: html`Marca a cada alumno con un toque: <strong class="text-ok-ink">Presente</strong>, <strong class="text-bad-ink">Falta</strong> o <strong class="text-warn-ink">Retardo</strong>. Nadie está marcado de antemano.`,
      placement: 'top',
    },
    {
      target: '.action-bar',
      title: 'Guardado automático y avisos',
      content:
        'Cada marca se guarda sola. Si alguna está por enviarse, junto al nombre de la clase aparece un botón verde para guardarla. Los tutores no se enteran de las faltas mientras «Avisar a los tutores» esté apagado: enciéndelo en «Ajustes y herramientas».',
      placement: 'top',
    },
  ],
  'captura-calificaciones': [
    {
      target: '#filtros-calificaciones',
      title: 'Selecciona grupo y materia',
      content:
        'Toca una de tus clases para cargar su lista oficial. En los filtros eliges otro periodo, materia o grupo.',
      placement: 'bottom',
    },
    {
      target: '.nav-tabs',
      title: 'Criterios de evaluación y gradebook',
      content: html`En «Criterios de evaluación» defines exámenes, tareas y proyectos que suman 100 %. Con la <strong>calificación rápida</strong> escribes directamente la nota final.`,
      placement: 'bottom',
    },
    {
      target: '#btn-guardar',
      title: 'Respaldo y exportación a Excel',
      content:
        'Con «Guardar y publicar en boletas» quedan guardadas. En «Sábana y actas oficiales» descargas la hoja completa en Excel para tu jefatura.',
      placement: 'top',
    },
  ],
  'admin-alumnos': [
    {
      target: 'input[type="search"]',
      title: 'Búsqueda instantánea',
      content:
        'Encuentra a cualquier alumno por nombre, número de control o CURP. Los filtros de grado y grupo acortan la lista.',
      placement: 'bottom',
    },
    {
      target: '#alumnos tbody',
      title: 'Expediente y ficha del estudiante',
      content: 'Toca a un alumno para ver su asistencia, su tutor y su semáforo de riesgo de abandono.',
      placement: 'top',
    },
    {
      target: '.btn-primary',
      title: 'Inscribir y exportar padrón',
      content:
        'Inscribe alumnos nuevos con «Agregar alumno». Con «Exportar Excel» descargas el padrón completo para trámites oficiales.',
      placement: 'left',
    },
  ],
  'admin-cobranza-pago': [
    {
      target: '#buscar-alumno',
      title: 'Localiza al alumno',
      content: 'Escribe el nombre o número de control de quien está en la ventanilla para ver lo que debe.',
      placement: 'bottom',
    },
    {
      target: '.cargos-list',
      title: 'Selección de conceptos',
      content:
        'Marca las colegiaturas, inscripciones o constancias que se pagan. El total suma lo que falta por pagar de cada cargo.',
      placement: 'top',
    },
    {
      target: '#btn-registrar-pago',
      title: 'Registro y comprobante oficial',
      content:
        'Elige el método (efectivo, tarjeta o transferencia), registra el pago e imprime el recibo con folio para el tutor.',
      placement: 'top',
    },
  ],
  'admin-estado-cuenta': [
    {
      target: '#buscar',
      title: 'Encuentra a un alumno',
      content:
        'Escribe su nombre, CURP o número de control. Con los filtros ves a todo un grupo, o solo a quienes tienen adeudos vencidos.',
      placement: 'bottom',
    },
    {
      target: '#alumnos tbody tr',
      title: 'Revisa lo que debe',
      content:
        'Con «Ver detalle» lees sus cargos, sus pagos y sus becas. Ahí mismo lo imprimes o pasas a registrar su pago.',
      placement: 'top',
    },
    {
      target: '#exportar',
      title: 'Llévate los saldos',
      content: 'Con «Exportar» descargas en un archivo la lista que has filtrado.',
      placement: 'left',
    },
  ],
  'tutor-portal': [
    {
      target: '#attendance-stats',
      title: 'Asistencia en tiempo real',
      content:
        'En «Inicio» ve a qué hora entró y salió su estudiante del plantel, y a cuántas de sus clases del día asistió.',
      placement: 'bottom',
    },
    {
      target: '#tabla-adeudos',
      title: 'Estado de cuenta y pagos en línea',
      content:
        'En «Estado de cuenta» revisa lo que está por pagar y lo paga con tarjeta de forma segura, sin hacer fila en la escuela.',
      placement: 'top',
    },
    {
      target: '.pagos-container',
      title: 'Pago con tarjeta',
      content: 'Marque los cargos que quiere pagar. Aquí ve cuánto suman, y los paga con «Pagar con tarjeta».',
      placement: 'top',
    },
  ],
};
