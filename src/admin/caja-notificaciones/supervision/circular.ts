// A notice from the school to all of its teachers, guardians or students, or to one of them.
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { ofrecerDeshacer } from '../../../runtime/avisos/notificacion';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campoPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { enumerar } from '../../../runtime/formato/texto';
import { type Datos, leerFormulario, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { mostrarMotivo } from '../../../runtime/formulario/motivo';
import { ofrecer } from '../../../runtime/formulario/opciones';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { enviarUnaVez, quiereRepetir } from '../../../runtime/una-vez/enviar';
import { envioDe } from '../../comun/aviso-circular';
import { prepararBuscadorDePersonas } from '../../comun/buscador-alumno';
import { buscarAlumnos } from '../../comun/datos/alumnos';
import {
  type Audiencia,
  type PlantillaCircular,
  type Prioridad,
  pedirPlantillas,
} from '../../comun/datos/avisos-circulares';
import { estaActivo, pedirProfesores } from '../../comun/datos/profesores';
import { pedirTutores, type Tutor } from '../../comun/datos/tutores';
import { recordar } from '../../comun/recordar';

const PANEL = 'modal-aviso';
const FORMULARIO = 'form-aviso';

const TODOS: Record<Audiencia, string> = {
  PROFESOR: 'todos los docentes',
  TUTOR: 'todos los tutores',
  ALUMNO: 'todos los alumnos',
};

const lista = (id: string) => porId(id, HTMLSelectElement);
const audiencia = () => lista('aviso-audiencia').value as Audiencia;

interface Persona {
  /** Of a guardian it is the child's: the notice goes to those who answer for that child. */
  clave: string;
  nombre: string;
  /** Child through whom a guardian was found. */
  hijo?: string;
}

const docentes = recordar(pedirProfesores);

const buscarEntreAlumnos = async (escrito: string): Promise<Persona[]> =>
  (await buscarAlumnos(escrito)).map(({ control, nombre }) => ({ clave: control, nombre }));

/** Finds guardians by their own name or by their child's number. Where that fails, the child's name still leads to them. */
async function hallarTutores(filtros: { nombreTutor: string } | { matricula: string }): Promise<Tutor[]> {
  try {
    const { tutores } = await pedirTutores(filtros);
    return tutores.filter(({ activo }) => activo);
  } catch (error) {
    console.warn('[Notificaciones] Sin los nombres de los tutores:', error);
    return [];
  }
}

/** Finds guardians by their own name and by their child's. Where the names are alike, each child stands there once. */
async function buscarTutores(escrito: string): Promise<Persona[]> {
  const [porAlumno, tutores] = await Promise.all([
    buscarEntreAlumnos(escrito),
    hallarTutores({ nombreTutor: escrito }),
  ]);
  const porTutor = tutores.flatMap(({ completo, hijos }) =>
    hijos.map(({ control, nombre }) => ({ clave: control, nombre: completo, hijo: nombre })),
  );
  return [...porAlumno, ...porTutor.filter(({ clave }) => !porAlumno.some((uno) => uno.clave === clave))];
}

async function buscarDocentes(escrito: string): Promise<Persona[]> {
  const profesores = await docentes.completar();
  return profesores
    .filter((profesor) => estaActivo(profesor) && coincide(escrito, profesor.nombre, profesor.id, profesor.numero))
    .map(({ id, nombre }) => ({ clave: id, nombre }));
}

const BUSCAR: Record<Audiencia, (escrito: string) => Promise<Persona[]>> = {
  PROFESOR: buscarDocentes,
  TUTOR: buscarTutores,
  ALUMNO: buscarEntreAlumnos,
};

/** Names who gets the notice: whoever looked for a mother by her name may not mean the father, too. */
async function nombrarTutores(control: string, hijo: string): Promise<void> {
  escribir('aviso-persona', `✓ Tutores de ${hijo}`);
  const tutores = await hallarTutores({ matricula: control });
  const suyos = tutores.filter(({ hijos }) => hijos.some((uno) => uno.control === control));
  if (suyos.length && audiencia() === 'TUTOR' && campoPorId('aviso-destino').value === control)
    escribir('aviso-persona', `✓ Tutores de ${hijo}: ${enumerar(suyos.map(({ completo }) => completo))}`);
}

/** Prepares the field for one recipient, which keeps the person's key. Gives what empties it. */
function prepararDestino(): () => void {
  const olvidar = () => escribir('aviso-persona', '');
  const buscador = prepararBuscadorDePersonas<Persona>({
    caja: 'aviso-destino',
    hallados: 'aviso-hallados',
    buscar: (escrito) => BUSCAR[audiencia()](escrito),
    clave: ({ clave }) => clave,
    detalle: ({ clave, hijo }) => (hijo ? `Tutor de ${hijo} · ${clave}` : clave),
    siNoHayNadie: 'No se encontró a nadie con ese nombre o identificador.',
    alElegir({ clave, nombre, hijo = nombre }) {
      campoPorId('aviso-destino').value = clave;
      if (audiencia() === 'TUTOR') void nombrarTutores(clave, hijo);
      else escribir('aviso-persona', `✓ ${nombre}`);
    },
    alOlvidar: olvidar,
  });
  return () => {
    buscador.vaciar();
    olvidar();
  };
}

function prepararPlantillas() {
  const eleccion = lista('aviso-plantilla');
  let plantillas: PlantillaCircular[] = [];

  function poner(datos: Datos) {
    ponerEnFormulario(FORMULARIO, datos);
    for (const id of ['aviso-titulo', 'aviso-mensaje'])
      mostrarMotivo(porId(id) as HTMLInputElement | HTMLTextAreaElement, '');
  }

  /** Template whose text stands in the form. Another one may replace it; a person's own text can be brought back. */
  let puesta: PlantillaCircular | undefined;
  eleccion.addEventListener('change', () => {
    const elegida = plantillas.find(({ id }) => id === eleccion.value);
    if (!elegida) return;
    const previa = puesta;
    const { prioridad = '', titulo = '', mensaje = '' } = leerFormulario(FORMULARIO);
    const { id, ...textos } = elegida;
    puesta = elegida;
    poner(textos);
    if (!(titulo + mensaje).trim() || (titulo === previa?.titulo && mensaje === previa.mensaje)) return;
    ofrecerDeshacer('La plantilla tomó el lugar de tu texto', () => {
      if (eleccion.value !== id) return;
      puesta = previa;
      poner({ plantilla: previa?.id ?? '', prioridad, titulo, mensaje });
    });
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
