// A notice from the school to all of its teachers, guardians or students, or to one of them.
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { ofrecerDeshacer } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campoPorId, mostrar, porId } from '../../../runtime/elementos';
import { type Datos, leerFormulario, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { mostrarMotivo } from '../../../runtime/formulario/motivo';
import { ofrecer } from '../../../runtime/formulario/opciones';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { enviarUnaVez, quiereRepetir } from '../../../runtime/una-vez/enviar';
import { envioDe } from '../../comun/aviso-circular';
import {
  type Audiencia,
  type PlantillaCircular,
  type Prioridad,
  pedirPlantillas,
} from '../../comun/datos/avisos-circulares';
import { audiencia, prepararDestino } from './destinatario';

const PANEL = 'modal-aviso';
const FORMULARIO = 'form-aviso';

const TODOS: Record<Audiencia, string> = {
  PROFESOR: 'todos los docentes',
  TUTOR: 'todos los tutores',
  ALUMNO: 'todos los alumnos',
};

const lista = (id: string) => porId(id, HTMLSelectElement);

function prepararPlantillas() {
  const eleccion = lista('aviso-plantilla');
  let plantillas: PlantillaCircular[] = [];

  function poner(datos: Datos) {
    ponerEnFormulario(FORMULARIO, datos);
    for (const id of ['aviso-titulo', 'aviso-mensaje'])
      mostrarMotivo(porId(id) as HTMLInputElement | HTMLTextAreaElement, '');
  }

  /** Ends as the form is emptied, sent or not: no earlier text comes back into the next circular. */
  let cierre = new AbortController();
  porId(FORMULARIO).addEventListener('reset', () => {
    cierre.abort();
    cierre = new AbortController();
  });

  /** Template whose text stands in the form. Another one may replace it; a person's own text can be brought back. */
  let puesta: PlantillaCircular | undefined;
  eleccion.addEventListener('change', () => {
    const elegida = plantillas.find(({ id }) => id === eleccion.value);
    if (!elegida) return;
    const previa = puesta;
    const { prioridad = '', titulo = '', mensaje = '' } = leerFormulario(FORMULARIO);
    puesta = elegida;
    poner({ ...elegida });
    if (!(titulo + mensaje).trim() || (titulo === previa?.titulo && mensaje === previa.mensaje)) return;
    const devolver = () => {
      puesta = plantillas.find(({ id }) => id === previa?.id);
      poner({ plantilla: puesta?.id ?? '', prioridad, titulo, mensaje });
    };
    ofrecerDeshacer('La plantilla tomó el lugar de tu texto', devolver, 'info', cierre.signal);
  });

  return {
    vaciar() {
      plantillas = [];
      puesta = undefined;
      eleccion.value = '';
      ofrecer(eleccion, []);
    },
    async cargar(para: Audiencia): Promise<void> {
      try {
        const llegadas = await pedirPlantillas(para);
        if (para !== audiencia()) return;
        plantillas = llegadas;
        ofrecer(
          eleccion,
          llegadas.map(({ id, categoria, titulo }) => ({ id, nombre: `[${categoria}] ${titulo}` })),
        );
      } catch (error) {
        console.warn('[Notificaciones] Sin plantillas:', error);
      }
    },
  };
}

/** Asks before a notice goes to everybody: the recipient may have been forgotten. */
const quiereATodos = (para: Audiencia, porWhatsApp: boolean) =>
  confirmar({
    titulo: `¿Enviar a ${TODOS[para]}?`,
    texto: `No elegiste a una persona: el aviso llegará a ${TODOS[para]} de la escuela${porWhatsApp ? ', también por WhatsApp' : ''}.`,
    confirmar: `Sí, enviar a ${TODOS[para]}`,
    tono: 'precaucion',
  });

const leerAviso = ({ destino = '', prioridad, titulo = '', mensaje = '', whatsapp }: Datos) =>
  envioDe({
    rolDestino: audiencia(),
    idDestino: destino || null,
    prioridad: prioridad as Prioridad,
    titulo,
    mensaje,
    enviarWhatsApp: Boolean(whatsapp),
  });

async function despachar(datos: Datos): Promise<string> {
  const { mensaje } = await enviarUnaVez(leerAviso(datos)).catch((error) => {
    throw error instanceof SinRespuesta ? new Error('Error de conexión con el servidor', { cause: error }) : error;
  });
  return mensaje || `El comunicado fue enviado con éxito a la bandeja de ${audiencia().toLowerCase()}`;
}

/** Gives what opens the dialog. */
export function prepararCircular(alEnviar: () => unknown): () => void {
  const plantillas = prepararPlantillas();
  const olvidarDestino = prepararDestino();

  function seguirAudiencia(): void {
    plantillas.vaciar();
    olvidarDestino();
    const conWhatsApp = audiencia() !== 'ALUMNO';
    mostrar(conWhatsApp, 'aviso-por-whatsapp');
    if (!conWhatsApp) campoPorId('aviso-whatsapp').checked = false;
    void plantillas.cargar(audiencia());
  }

  const panel = prepararPanel(PANEL, () => porId(FORMULARIO, HTMLFormElement).reset());
  lista('aviso-audiencia').addEventListener('change', seguirAudiencia);
  prepararFormulario(FORMULARIO, {
    mientras: 'Despachando...',
    antes: async (datos) =>
      (Boolean(datos.destino) || (await quiereATodos(audiencia(), Boolean(datos.whatsapp)))) &&
      quiereRepetir(leerAviso(datos)),
    async guardar(datos) {
      const texto = await despachar(datos);
      panel.cerrar();
      void abrirDialogo({ icono: 'success', titulo: 'Aviso despachado', texto });
      alEnviar();
    },
  });
  return () => {
    seguirAudiencia();
    panel.abrir();
  };
}
