/*
 * Makes the page with the terms of use, from the provider of the service to how changes are
 * announced. It only supplies text: documentoLegal numbers the eight sections, links them from the
 * index and puts the page in the public frame. Five of them hold a porCompletar, for what whoever
 * runs the service has to fill in.
 */
import { html } from '../../../pages/html';
import { porCompletar } from '../../../pages/por-completar';
import { documentoLegal, lista } from './documento';

/**
 * Several sentences promise behaviour and must change along with it, such as a single authorised
 * phone per student, records that are sent once the network returns, and a code that changes every
 * few seconds. The sample screen alumno-qr gives that last one as 5 seconds. The anchors follow
 * the order, so Pagos is #s5 until a section is put before it.
 */
export default documentoLegal({
  path: '/terminos.html',
  titulo: 'Términos y condiciones',
  resumen: 'Lo que puedes esperar de Tesmor, y lo que tu escuela espera de ti cuando lo usas.',
  secciones: [
    [
      'Quién presta el servicio',
      html`<p>${porCompletar('nombre o razón social de quien opera el servicio, su domicilio y su relación con la escuela')}</p>`,
    ],
    [
      'Tu cuenta',
      html`
<p>La escuela da de alta a su personal, a sus docentes, a sus alumnos y a sus familias. La cuenta es personal.</p>
${lista([
  'La CURP sirve como primera contraseña. Cámbiala en tu portal cuando puedas.',
  'En un equipo nuevo, el sistema puede pedir un código que llega a tu correo, o tu huella, rostro o PIN.',
  'Cierra la sesión en los equipos que compartes.',
])}`,
    ],
    [
      'Asistencia',
      html`
${lista([
  'Cada alumno registra su asistencia desde un solo celular autorizado. Para cambiarlo se pide un código por correo.',
  'La credencial digital es personal y su código cambia cada pocos segundos.',
  'Registrar la asistencia de otra persona es una falta ante la escuela.',
])}
<p>${porCompletar('reglamento escolar que aplica')}</p>`,
    ],
    [
      'Sin conexión',
      html`<p>Lo que un docente o un alumno captura sin conexión se guarda en su equipo y se envía cuando vuelve la red. Hasta entonces la escuela no lo ve. Si la escuela rechaza un registro, el sistema se lo dice a quien lo capturó.</p>`,
    ],
    [
      'Pagos',
      html`
<p>Los cargos, las fechas y los recargos los fija la escuela. El pago en línea con tarjeta lo procesa Stripe.</p>
<p>${porCompletar('política de devoluciones y facturación')}</p>`,
    ],
    [
      'Asistente y alertas',
      html`<p>El asistente de inteligencia artificial y la alerta temprana orientan, no deciden. Pueden equivocarse: lo que afecte a un alumno lo revisa una persona de la escuela.</p>`,
    ],
    [
      'Responsabilidad y ley aplicable',
      html`<p>${porCompletar('disponibilidad del servicio, límites de responsabilidad, ley aplicable y tribunales competentes')}</p>`,
    ],
    [
      'Cambios',
      html`<p>${porCompletar('fecha de esta versión y cómo se avisará de las siguientes')} Cuando cambien, el sistema puede pedirte aceptarlos al iniciar sesión.</p>`,
    ],
  ],
});
