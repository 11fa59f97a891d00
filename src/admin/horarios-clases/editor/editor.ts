import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../../runtime/controles';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { type Datos, leerFormulario } from '../../../runtime/formulario/campos';
import { ofrecerCatalogos } from '../../comun/catalogos';
import {
  buscarChoque,
  cambiarClase,
  type HorarioClase,
  type Programada,
  pedirDiasDelPlantel,
  programarClases,
} from '../../comun/datos/horarios-clases';
import { prepararCampoHora } from '../../comun/horarios/campo-hora';
import { prepararDias } from '../../comun/horarios/dias';
import { leerHoraEscrita } from '../../comun/horarios/horas';
import { esperarOpciones, traerOpciones } from '../opciones';
import { mostrarClase, type Propuesta, prepararCascada, proponer } from './cascada';
import { comprobar, estaComprobada, olvidarComprobacion, renovarResumen } from './comprobacion';
import { fallasDeHoras } from './reglas';

const EDITOR = 'horario-clase-modal';
const HORAS = ['inicio', 'fin'] as const;

/** What the editor opens with. */
interface Apertura {
  /** The class that is changed; a new one is none yet. */
  anterior?: HorarioClase;
  para?: Propuesta;
}

export interface Editor {
  programar: (para?: Propuesta) => Promise<void>;
  editar: (clase: HorarioClase) => Promise<void>;
}

/** The school hours that a class is linked to are those of its day and its group. */
const enlaceDe = (datos: Datos, anterior?: HorarioClase): string =>
  anterior && (['dia', 'idGrado', 'idGrupo', 'idTurno'] as const).every((campo) => datos[campo] === anterior[campo])
    ? anterior.idPlantel
    : '';

/** Ctrl+S does what the main button does, once that is there. */
function escucharTeclas(): void {
  document.addEventListener('keydown', (evento) => {
    if (!evento.ctrlKey || evento.key.toLowerCase() !== 's' || !estaAbierto(EDITOR)) return;
    evento.preventDefault();
    if (estaComprobada()) boton('clase-guardar').click();
  });
}

/** Where a class is set on several days at once, and changed on its one day. */
export function prepararEditor(alGuardar: () => unknown): Editor {
  const dias = prepararDias('clase-dias');
  const dia = porId('clase-dia', HTMLSelectElement);
  let anterior: HorarioClase | undefined;

  /** The class as the form holds it now. */
  function leer(): Programada {
    const datos = leerFormulario('clase');
    for (const hora of HORAS) datos[hora] = leerHoraEscrita(datos[hora] ?? '') || (datos[hora] ?? '');
    const suyos = anterior ? [dia.value].filter(Boolean) : dias.marcados();
    return { datos: { ...datos, idPlantel: enlaceDe(datos, anterior) }, dias: suyos };
  }

  const validar = () =>
    conEspera(boton('clase-validar'), 'Validando...', async () => {
      if (await comprobar(leer(), anterior?.id)) boton('clase-guardar').focus();
    });

  /** Says at once what is wrong with the hours, and with a class that is there already also who is in its way. */
  async function vigilarHoras() {
    const clase = leer();
    const marcar = (falla: boolean) => {
      for (const hora of HORAS) campo(`clase-${hora}`).ariaInvalid = falla ? 'true' : null;
    };
    const [falla] = fallasDeHoras(clase.datos.inicio, clase.datos.fin);
    marcar(falla !== undefined);
    if (falla) return mostrarNotificacion(falla, 'warning');
    const {
      datos,
      dias: [suyo],
    } = clase;
    if (!anterior || !suyo || !datos.idAsignacion || !datos.inicio || !datos.fin) return;
    try {
      const choque = await buscarChoque(datos, suyo, anterior.id);
      if (!choque || JSON.stringify(leer()) !== JSON.stringify(clase)) return;
      marcar(true);
      mostrarNotificacion(choque, 'error');
    } catch (error) {
      mostrarNotificacion(`Error: ${mensajeDe(error)}`, 'error');
    }
  }

  /** Says where the school has no hours for the group on that day. The class may be given all the same. */
  async function vigilarDia() {
    const { idGrado = '', idGrupo = '', idTurno = '', dia: elegido } = leer().datos;
    if (!idGrado || !idGrupo || !idTurno || !elegido) return;
    try {
      const delPlantel = await pedirDiasDelPlantel({ idGrado, idGrupo, idTurno });
      if (delPlantel.length && !delPlantel.includes(elegido) && dia.value === elegido)
        mostrarNotificacion(`No existe horario del plantel para ${elegido} en este grupo`, 'warning');
    } catch (error) {
      mostrarNotificacion(`Error: ${mensajeDe(error)}`, 'error');
    }
  }

  prepararPanel(EDITOR, olvidarComprobacion);
  const ficha = prepararFicha<Apertura>(EDITOR, {
    titulo: (apertura) => (apertura?.anterior ? 'Editar horario de clase' : 'Programar horario de clase'),
    alAbrir({ anterior: suya, para = {} } = {}) {
      anterior = suya;
      mostrar(!suya, 'clase-dias');
      mostrar(suya !== undefined, 'clase-un-dia');
      if (suya) mostrarClase(suya);
      else proponer(para);
      dia.value = suya?.dia ?? '';
      if (para.dia) dias.marcar([para.dia]);
      for (const nombre of [...HORAS, 'aula'] as const) {
        const valor = suya?.[nombre] ?? (nombre === 'aula' ? '' : para[nombre]);
        if (valor !== undefined) campo(`clase-${nombre}`).value = valor;
      }
      olvidarComprobacion();
    },
    async guardar() {
      const clase = leer();
      if (!estaComprobada()) {
        await validar();
        return false;
      }
      if (!(await comprobar(clase, anterior?.id))) {
        mostrarNotificacion('Por favor corrige los errores antes de guardar', 'error');
        return false;
      }
      if (!anterior) return (await programarClases(clase)) || 'Clases programadas correctamente';
      await cambiarClase(anterior.id, clase);
      return 'Horario de clase actualizado correctamente';
    },
    alGuardar,
  });

  prepararCascada();
  for (const hora of HORAS) {
    prepararCampoHora(`clase-${hora}`);
    campo(`clase-${hora}`).addEventListener('change', vigilarHoras);
  }
  dia.addEventListener('change', vigilarDia);
  const alCambiar = ({ target }: Event) =>
    porId('clase-dias').contains(target as Node) ? renovarResumen(leer()) : olvidarComprobacion();
  for (const cambio of ['input', 'change']) porId('clase').addEventListener(cambio, alCambiar);
  boton('clase-validar').addEventListener('click', validar);
  escucharTeclas();

  /** Opens with what is known already; what is new joins the choices when it comes. */
  const abrir = (apertura: Apertura) =>
    ficha.abrir(async () => {
      const llegan = traerOpciones();
      await Promise.all([esperarOpciones(), ofrecerCatalogos()]);
      void llegan.then((falla) => falla && mostrarNotificacion(`Error: ${mensajeDe(falla)}`, 'error'));
      return apertura;
    });
  return { programar: (para) => abrir({ para }), editar: (clase) => abrir({ anterior: clase }) };
}
