/*
 * Makes the privacy notice: who answers for the data, which data are used and why, who sees them,
 * what stays on the device and which rights people have. The whole text is data for
 * documentoLegal, which numbers the nine sections, builds the index and passes the result to
 * paginaPublica. Lists go through lista, either as a section's whole content or set between
 * paragraphs. What the operator of the service has to supply goes through porCompletar, which
 * occurs in six of the sections. The page is built once, when the module loads, so nothing in it
 * depends on who reads it.
 */
import { html } from '../../../pages/html';
import { porCompletar } from '../../../pages/por-completar';
import { documentoLegal, lista, PLATAFORMA_DE_VIDEOS } from './documento';

/**
 * The sections state how the system behaves, so a change in behaviour needs a change here: a new
 * permission belongs in the fourth, a new outside service in the sixth. The seventh tells only in
 * short what stays on the device and links to the table in /cookies.html. Items with a bold lead
 * are written with html, while the purposes are plain strings, which lista takes as well.
 * PLATAFORMA_DE_VIDEOS makes this page and the cookies page name the same host. Order fixes the
 * anchors: Huella, rostro y PIN is #s3.
 */
export default documentoLegal({
  path: '/privacidad.html',
  titulo: 'Aviso de privacidad',
  resumen:
    'Tu escuela usa Tesmor para llevar la asistencia, las calificaciones y la cobranza. Aquí dice qué datos usa para ello, quién los ve y qué se queda en tu equipo.',
  secciones: [
    [
      'Quién responde por tus datos',
      html`<p>${porCompletar('nombre o razón social del responsable, su domicilio y un correo de contacto')}</p>`,
    ],
    [
      'Qué datos usa',
      lista([
        html`<strong>Del alumno:</strong> nombre, CURP, número de control, grado, grupo, turno, fotografía, correo y teléfono.`,
        html`<strong>De la madre, el padre o el tutor:</strong> nombre, teléfono, correo y los alumnos que tiene vinculados.`,
        html`<strong>Del personal y los docentes:</strong> nombre, datos de contacto, puesto, materias y horario.`,
        html`<strong>Asistencia:</strong> la hora y la forma de cada entrada y salida del plantel y de cada clase, las salidas temporales y los justificantes.`,
        html`<strong>Seguimiento:</strong> calificaciones, actividades, bitácora de conducta, nivel de riesgo de abandono y las respuestas de la encuesta vocacional.`,
        html`<strong>Mensajes:</strong> los que se escriben familias y docentes, y lo que se le pregunta al asistente.`,
        html`<strong>Equipos:</strong> modelo e identificador del celular con que el alumno registra su asistencia, y de los que reciben notificaciones.`,
        html`<strong>Cobranza:</strong> cargos, pagos y estado de cuenta. El número de la tarjeta lo recibe el procesador de pagos, no la escuela.`,
        html`<strong>De quien pide información</strong> en la página pública: los datos que escribe en el formulario.`,
      ]),
    ],
    [
      'Huella, rostro y PIN',
      html`
<p>Cuando confirmas quién eres con huella, rostro o PIN en tu celular o computadora, la comprobación ocurre en tu equipo. Tesmor recibe solo el resultado.</p>
<p>Si tu escuela registra la entrada con un lector de huella, guarda una plantilla de la huella de cada alumno. Es un dato sensible y requiere consentimiento. ${porCompletar('cómo se recaba el consentimiento y cuánto tiempo se conserva la plantilla')}</p>`,
    ],
    [
      'Permisos que pide tu equipo',
      html`
<p>Cada uno se pide al usarlo, y puedes negarlo o retirarlo en los ajustes del equipo.</p>
${lista([
  html`<strong>Cámara:</strong> para leer códigos QR y tomar la fotografía de la credencial.`,
  html`<strong>Ubicación:</strong> se agrega al registro cuando escaneas tu asistencia. Sin ella, el registro se envía igual.`,
  html`<strong>Micrófono:</strong> para dictar. El texto lo reconoce el navegador o el servicio de voz que él use.`,
  html`<strong>Bluetooth y NFC:</strong> para que el docente sepa quién está en el salón.`,
  html`<strong>Notificaciones:</strong> para los avisos de la escuela.`,
])}`,
    ],
    [
      'Para qué se usan',
      html`
${lista([
  'Saber quién está en la escuela y avisar a su familia.',
  'Llevar calificaciones, horarios, justificantes y documentos.',
  'Detectar a tiempo a quien está en riesgo de dejar la escuela.',
  'Cobrar, registrar pagos y entregar estados de cuenta.',
  'Comunicar a la escuela con alumnos y familias.',
])}
<p>${porCompletar('finalidades secundarias, si las hay, y cómo oponerse a ellas')}</p>`,
    ],
    [
      'Quién los ve',
      html`
<p>Dentro de la escuela, cada quien ve lo que su permiso le da: el alumno lo suyo, el tutor a sus alumnos vinculados, el docente a sus grupos y el personal lo de su puesto. El administrador general puede entrar al portal de otra persona para ayudarle.</p>
<p>Fuera de ella, estos servicios reciben solo lo que necesitan:</p>
${lista([
  html`<strong>Stripe,</strong> cuando se paga en línea con tarjeta.`,
  html`<strong>WhatsApp, a través de Infobip,</strong> cuando la escuela manda avisos por ese medio.`,
  html`<strong>El servicio de notificaciones</strong> de tu navegador o celular.`,
  html`<strong>${PLATAFORMA_DE_VIDEOS},</strong> cuando un alumno abre una página que recomienda videos: de ahí vienen sus imágenes.`,
  html`<strong>Google Calendar,</strong> solo si conectas tu calendario.`,
])}
<p>${porCompletar('proveedor del alojamiento y del asistente de inteligencia artificial, y el país en que tratan los datos')}</p>`,
    ],
    [
      'Qué se queda en tu equipo',
      html`<p>Una copia de tus últimas consultas, para que funcionen sin conexión, y lo que capturaste y aún no se envía. Al cerrar sesión se borran tu sesión y tu perfil. El detalle está en la página de <a class="underline underline-offset-4" href="/cookies.html">cookies</a>.</p>`,
    ],
    [
      'Tus derechos',
      html`
<p>Puedes pedir acceso a tus datos, corregirlos, cancelarlos u oponerte a su uso (derechos ARCO). Los alumnos, los tutores y los docentes pueden solicitar la baja de su cuenta desde su portal.</p>
<p>${porCompletar('correo o domicilio para ejercerlos, los datos que debe llevar la solicitud y los plazos de respuesta')}</p>`,
    ],
    [
      'Cambios a este aviso',
      html`<p>${porCompletar('fecha de la última actualización y el medio por el que se avisará de los cambios')}</p>`,
    ],
  ],
});
