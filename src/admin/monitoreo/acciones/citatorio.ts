import { html } from 'lit-html';
import { traerParaAbrir } from '../../../runtime/dialogos/apertura';
import { preguntarYEnviar } from '../../../runtime/una-vez/enviar';
import { leerCampo, type Opciones, prepararBorrador } from '../../comun/borrador';
import { citarDocente } from '../../comun/datos/monitoreo';
import { pedirProfesores } from '../../comun/datos/profesores';

const [DOCENTE, MOTIVO] = ['citatorio-docente', 'citatorio-motivo'];

const borrador = prepararBorrador();

/** Asks for those who teach now, by name. The list is empty where this role may not see it, or no answer comes. */
async function pedirDocentes(): Promise<Opciones> {
  try {
    const activos = (await pedirProfesores()).filter(({ id, estado }) => id && /^activo$/i.test(estado));
    return activos
      .sort((uno, otro) => uno.nombre.localeCompare(otro.nombre, 'es'))
      .map(({ id, nombre, numero }) => [id, numero ? `${nombre} (${numero})` : nombre]);
  } catch (error) {
    console.warn('[Monitoreo] Plantilla sin consultar:', error);
    return [];
  }
}

/** Draws the field for the teacher: a list or, without one, a line for his key. */
const campoDelDocente = (docentes: Opciones) =>
  docentes.length
    ? borrador.lista(DOCENTE, 'Docente:', [['', 'Elige a un docente'], ...docentes])
    : borrador.linea(DOCENTE, 'Identificador o clave de docente:', 'Ej: PROF000001');

/** Calls a teacher to the head office. */
export async function abrirModalCitatorioDocente(): Promise<void> {
  const plantilla = await traerParaAbrir(pedirDocentes);
  if (!plantilla) return;
  const docentes = plantilla.registro;
  await preguntarYEnviar({
    icono: undefined,
    titulo: 'Citar docente a dirección institucional',
    contenido: html`${campoDelDocente(docentes)}${borrador.texto(
      MOTIVO,
      'Motivo del citatorio:',
      'Detalle el asunto de cumplimiento, pase de lista o justificación requerida...',
    )}`,
    confirmar: 'Enviar citatorio formal',
    mientras: ['Enviando citatorio...'],
    leer() {
      const docente = leerCampo(DOCENTE, docentes.length ? 'Elige a un docente' : 'Debe ingresar la clave del docente');
      const motivo = leerCampo(MOTIVO);
      return { que: ['citatorio', docente, motivo], enviar: () => citarDocente(docente, motivo) };
    },
    hecho: (texto) => ({ titulo: '¡Citatorio enviado!', texto }),
    alTerminar: borrador.olvidar,
  });
}
