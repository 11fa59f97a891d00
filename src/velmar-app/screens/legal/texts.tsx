// Says in short what somebody agrees to. The whole texts stand on the two pages beside the app.
import type { ComponentChildren } from 'preact';
import { type OwnerFact, ownerFact } from './owner';

export type LegalTab = 'aviso' | 'politicas' | 'terminos';

export function Owner({ fact }: { fact: OwnerFact }) {
  const { given, missing } = ownerFact(fact);
  return given ? <strong>{given}</strong> : <mark>Por completar: {missing}.</mark>;
}

const Block = ({ title, children }: { title: string; children: ComponentChildren }) => (
  <section class="space-y-2">
    <h2 class="text-lg">{title}</h2>
    {children}
  </section>
);

const List = ({ children }: { children: ComponentChildren }) => <ul class="list-disc space-y-1 pl-5">{children}</ul>;

const PrivacyNotice = () => (
  <>
    <Block title="Quién responde por tus datos">
      <p>
        Conforme a la Ley Federal de Protección de Datos Personales en Posesión de los Particulares (LFPDPPP), responde
        por los datos que guardas en Tesmor Velmar: <Owner fact="titular" />
      </p>
      <p>
        Para dudas de privacidad y derechos ARCO: <Owner fact="correoDePrivacidad" />
      </p>
    </Block>
    <Block title="Qué datos se recaban">
      <List>
        <li>
          <strong>Identificación y perfil:</strong> nombre, correo, edad, ocupación y sexo.
        </li>
        <li>
          <strong>Agenda y tiempo:</strong> tareas, pensamientos del buzón, proyectos, metas y sesiones de enfoque.
        </li>
        <li>
          <strong>Ánimo y energía, si los registras:</strong> cómo te sientes y tu nivel de energía, del 1 al 5.
        </li>
        <li>
          <strong>Dictado y órdenes al asistente, si los usas:</strong> el texto de lo que dices con el botón de dictado
          o, en una computadora, con «Alt + Espacio», y lo que el asistente guarda de lo que recuerda y de lo que hace.
        </li>
        <li>
          <strong>Constancia de aceptación:</strong> correo, nombre, fecha, hora y dirección IP.
        </li>
      </List>
    </Block>
    <Block title="Para qué se usan">
      <p>
        Para abrir tu cuenta, ordenar tu agenda, medir tu tiempo de enfoque y darte sugerencias acordes con tu energía y
        tus metas. De forma secundaria, para estadísticas que no identifican a nadie. Tus datos no se venden ni se
        comparten.
      </p>
    </Block>
    <Block title="Tus derechos ARCO y la baja de tu cuenta">
      <p>
        Para acceder a tus datos, rectificarlos, cancelarlos u oponerte a su uso, escribe con el asunto «Derechos ARCO
        Velmar» a: <Owner fact="correoArco" />
      </p>
      <p>
        Recibirás acuse en 5 días hábiles y respuesta en 20 (artículo 32 de la LFPDPPP). También puedes borrar tu cuenta
        y todos tus datos desde tu perfil.
      </p>
    </Block>
  </>
);

const DataPolicies = () => (
  <>
    <Block title="Cifrado y contraseñas">
      <p>
        Tus datos viajan y se guardan cifrados. De tu contraseña solo se conserva un resumen irreversible: nadie puede
        leerla.
      </p>
    </Block>
    <Block title="Micrófono e inteligencia artificial">
      <p>
        El micrófono se abre solo cuando presionas el botón de dictado, usas «Alt + Espacio» en una computadora o
        activas tú la frase «Oye Velmar» del asistente Quellin.
      </p>
    </Block>
    <Block title="Tu agenda y tu ánimo son tuyos">
      <p>Cada cuenta está separada de las demás: lo tuyo se lee solo con tu propia sesión firmada.</p>
    </Block>
    <Block title="Sin rastreadores">
      <p>
        No hay publicidad ni rastreadores de terceros. Se usan la cookie técnica de sesión{' '}
        <code>tesmor_velmar_token</code> (HttpOnly) y el almacenamiento de tu dispositivo, para que la app funcione sin
        conexión.
      </p>
    </Block>
  </>
);

const TermsOfUse = () => (
  <>
    <Block title="Tu aceptación y su constancia">
      <p>
        Al marcar «Acepto los términos y condiciones» se registran tu correo, nombre, fecha, hora exacta y dirección IP
        en el registro de aceptaciones.
      </p>
    </Block>
    <Block title="Tareas, reloj y dictado">
      <p>
        Las tareas fijas ocupan un horario; las flexibles las haces cuando mejor te sientas. El reloj Flowtime mide el
        tiempo que dedicas a cada una. Si dictas una tarea fija, di su fecha y su horario de inicio y fin; revisa lo que
        escribió el dictado antes de guardarla.
      </p>
    </Block>
    <Block title="Las sugerencias orientan, no diagnostican">
      <p>
        Las recomendaciones sobre ánimo, energía, descanso y metas son una guía para organizarte. No son un diagnóstico
        ni sustituyen la atención de un profesional de la salud.
      </p>
    </Block>
  </>
);

export const LEGAL_TABS: Record<LegalTab, { label: string; Text(): ComponentChildren }> = {
  aviso: { label: '1. Aviso de privacidad integral', Text: PrivacyNotice },
  politicas: { label: '2. Políticas de privacidad y datos', Text: DataPolicies },
  terminos: { label: '3. Términos y condiciones de uso', Text: TermsOfUse },
};
