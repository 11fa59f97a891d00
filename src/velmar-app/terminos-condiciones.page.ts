import { html } from '../pages/html';
import { legalPages, list, owner } from './screens/legal/legal-page';

export default legalPages({
  paths: ['/velmar/terminos.html', '/velmar/terminos-condiciones.html'],
  title: 'Términos y Condiciones de Uso',
  badge: 'TÉRMINOS LEGALES',
  eyebrow: 'Licencia de uso de Tesmor Velmar',
  summary: 'Lo que aceptas al crear tu cuenta, lo que puedes esperar de Tesmor Velmar y lo que la app no es.',
  facts: ['Versión vigente: 1.0 · Octubre 2026', 'Registro de consentimiento: en «Mi perfil»'],
  sections: [
    {
      id: 'aceptacion',
      title: 'Tu aceptación y su constancia',
      text: html`
<p>Al marcar «Acepto los términos y condiciones» aceptas este documento y el <a class="underline underline-offset-4" href="./privacidad.html">Aviso de Privacidad</a>. Sin esa aceptación no se crea la cuenta.</p>
<p>Quedan registrados tu correo, nombre, fecha, hora exacta y dirección IP. Puedes consultar tu constancia en «Mi perfil».</p>`,
    },
    {
      id: 'uso',
      title: 'Tareas, reloj y dictado',
      text: list([
        html`<strong>Tareas fijas y flexibles:</strong> las fijas ocupan un horario; las flexibles las haces cuando mejor te sientas.`,
        html`<strong>Reloj Flowtime:</strong> mide el tiempo que dedicas a una tarea. Al terminar el tiempo estimado, tú decides si sigues.`,
        html`<strong>Dictado con IA:</strong> si dictas una tarea fija, di su fecha y su horario de inicio y fin. Revisa el resultado antes de guardarlo: el dictado puede equivocarse.`,
        html`<strong>Sin conexión:</strong> lo que haces se guarda en tu dispositivo y se envía al volver la red. Si cierras sesión antes, se pierde.`,
      ]),
    },
    {
      id: 'sugerencias',
      title: 'Las sugerencias orientan, no diagnostican',
      text: html`
<p>Las recomendaciones sobre ánimo, energía, descanso y metas son una guía para organizarte. No son un diagnóstico ni sustituyen la atención de un profesional de la salud.</p>
<p>Si te sientes mal, habla con alguien de confianza o busca atención profesional.</p>`,
    },
    {
      id: 'cuenta',
      title: 'Tu cuenta',
      text: html`
<p>Tu cuenta es personal: cuida tu contraseña y cierra sesión en los equipos que compartes. Puedes borrarla con todos tus datos cuando quieras, en «Mi perfil».</p>`,
    },
    {
      id: 'responsable',
      title: 'Quién responde y cómo escribirle',
      text: html`
<p>Responsable: ${owner('titular')}</p>
<p>Domicilio y jurisdicción: ${owner('domicilio')}</p>
<p>Contacto: ${owner('correoDePrivacidad')}</p>`,
    },
  ],
});
