import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { botonPorId, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { leerHoraEscrita } from '../../../runtime/formato/hora-escolar';
import { type Datos, leerFormulario, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { crearUnico } from '../../../runtime/una-vez/crear';
import { alPedirGuardar } from '../../comun/atajos';
import { ofrecerCatalogos } from '../../comun/catalogos';
import {
  cambiarClase,
  estaProgramada,
  type HorarioClase,
  type Programada,
  pedirClaseSinAjuste,
  pedirHorariosClases,
  programarClases,
} from '../../comun/datos/horarios-clases';
import { prepararCampoHora } from '../../comun/horarios/campo-hora';
import { prepararDias } from '../../comun/horarios/dias';
import { esperarOpciones, semana, traerOpciones } from '../opciones';
import { mostrarClase, type Propuesta, prepararCascada, proponer } from './cascada';
import { comprobar, estaComprobada, olvidarComprobacion, renovarResumen } from './comprobacion';
import { avisarFallo, HORAS, prepararVigias } from './vigias';

export const EDITOR = 'horario-clase-modal';

/** Contents with which the editor opens. */
interface Apertura {
  /** Class that is changed; missing for a new one. */
  anterior?: HorarioClase;
  para?: Propuesta | undefined;
}

export interface Editor {
  programar: (para?: Propuesta) => Promise<void>;
  editar: (clase: HorarioClase) => Promise<void>;
}

/** Gives the school hours that a class is linked to. They stay its own as long as its day and its group do. */
const enlaceDe = (datos: Datos, anterior?: HorarioClase): string =>
  anterior && (['dia', 'idGrado', 'idGrupo', 'idTurno'] as const).every((campo) => datos[campo] === anterior[campo])
    ? anterior.idPlantel
    : '';

/** Waits until there is something to choose from. What is known already will do; what is new joins it when it comes. */
async function conOpciones(apertura: Apertura): Promise<Apertura> {
  const llegan = traerOpciones();
  await Promise.all([esperarOpciones(), ofrecerCatalogos()]);
  void llegan.then((falla) => falla && avisarFallo(falla));
  return apertura;
}

/** Looks once more for what stands in the way of a class: a colleague may have planned something meanwhile. */
async function cabe(clase: Programada): Promise<boolean> {
  const fallas = await comprobar(clase);
  if (fallas?.length === 0) return true;
  if (fallas) mostrarNotificacion('Por favor corrige los errores antes de guardar', 'error');
  botonPorId('clase-validar').focus();
  return false;
}

async function programar(clase: Programada): Promise<string | false> {
  const dicho = await crearUnico({
    que: ['clase', clase],
    hay: () => estaProgramada(clase),
    hacer: async () => (await cabe(clase)) && programarClases(clase),
  });
  return dicho === '' ? 'Clases programadas correctamente' : dicho;
}

async function guardar(clase: Programada): Promise<string | false> {
  if (!clase.id) return programar(clase);
  if (!(await cabe(clase))) return false;
  await cambiarClase(clase);
  return 'Horario de clase actualizado correctamente';
}

/** Prepares the editor, which sets a class on several days at once, and changes it on its one day. */
export function prepararEditor(alGuardar: () => unknown): Editor {
  const dias = prepararDias('clase-dias');
  let anterior: HorarioClase | undefined;

  /** Reads the class as the form holds it now. */
  function leer(): Programada {
    const datos = leerFormulario('clase');
    for (const hora of HORAS) datos[hora] = leerHoraEscrita(datos[hora] ?? '') || (datos[hora] ?? '');
    const suDia = datos.dia ? [datos.dia] : [];
    return {
      id: anterior?.id,
      datos: { ...datos, idPlantel: enlaceDe(datos, anterior) },
      dias: anterior ? suDia : dias.marcados(),
    };
  }

  const validar = () =>
    conEspera(botonPorId('clase-validar'), 'Validando...', async () => {
      if ((await comprobar(leer()))?.length === 0) botonPorId('clase-guardar').focus();
    });

  prepararPanel(EDITOR, olvidarComprobacion);
  const ficha = prepararFicha<Apertura>(EDITOR, {
    titulo: (apertura) => (apertura?.anterior ? 'Editar horario de clase' : 'Programar horario de clase'),
    alAbrir({ anterior: suya, para = {} } = {}) {
      anterior = suya;
      mostrar(!suya, 'clase-dias');
      mostrar(suya !== undefined, 'clase-un-dia');
      if (suya) mostrarClase(suya);
      else proponer(para);
      if (para.dia) dias.marcar([para.dia]);
      const { dia, aula } = suya ?? {};
      const { inicio, fin } = suya ?? para;
      ponerEnFormulario('clase', { dia, aula, ...(inicio && { inicio }), ...(fin && { fin }) });
      olvidarComprobacion();
    },
    campos: ({ anterior: suya }) => suya ?? {},
    async releer({ anterior: suya }) {
      const ahora = suya && (await pedirHorariosClases()).find(({ id }) => id === suya.id);
      return ahora && { anterior: ahora.ajustado ? await pedirClaseSinAjuste(ahora) : ahora };
    },
    async guardar() {
      if (estaComprobada()) return guardar(leer());
      await validar(); // somebody pressed Enter in a field
      return false;
    },
    alGuardar,
  });

  prepararCascada();
  for (const hora of HORAS) prepararCampoHora(`clase-${hora}`);
  prepararVigias(leer);
  semana.alLlegar(() => renovarResumen(leer()));
  const alCambiar = ({ target }: Event) =>
    porId('clase-dias').contains(target as Node) ? renovarResumen(leer()) : olvidarComprobacion();
  for (const cambio of ['input', 'change']) porId('clase').addEventListener(cambio, alCambiar);
  botonPorId('clase-validar').addEventListener('click', validar);
  alPedirGuardar(
    () => estaComprobada() && botonPorId('clase-guardar').click(),
    () => estaAbierto(EDITOR),
  );

  return {
    programar: (para) => ficha.abrir(() => conOpciones({ para })),
    editar: (clase) =>
      ficha.abrir(async () => conOpciones({ anterior: clase.ajustado ? await pedirClaseSinAjuste(clase) : clase })),
  };
}
