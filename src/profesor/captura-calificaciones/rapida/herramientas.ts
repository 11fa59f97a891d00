// The tools that fill or empty the whole table of final grades. They change only the draft, until the teacher saves. They
// come when one is first used.
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mostrarNotificacion, ofrecerDeshacer, type TipoNotificacion } from '../../../runtime/avisos/notificacion';
import { conEspera } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import { escribirCalificacion } from '../../comun/calificacion';
import type { Actividad } from '../../comun/datos/calificaciones/actividades';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { conClase, renovarClase } from '../clases/carga';
import { alDia, type ClaseCargada, claseCargada, esLaMisma } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { preguntarNota } from '../notas/preguntar-nota';
import { apuntar } from '../sin-guardar/borrador';
import { conSuEscala, leFaltaAlguna, promedioDeActividades } from './promedio';
import { type Calificado, decirQuienesBajan, enLaTabla } from './quienes-bajan';

function escribirTodas(clase: ClaseCargada, calificados: Calificado[]): void {
  apuntar(
    clase,
    calificados.map(([alumno, calificacion]) => [alDia(clase, alumno), { calificacion }]),
  );
  dibujar();
}

/** Writes grades, and says so. Where they take the place of others, the teacher can have those back. Gives what stood there. */
function calificar(
  clase: ClaseCargada,
  calificados: Calificado[],
  dicho: string,
  tipo: TipoNotificacion,
): Calificado[] {
  const antes = enLaTabla(clase, calificados);
  escribirTodas(clase, calificados);
  if (antes.some(([, una], lugar) => una && una !== calificados[lugar]?.[1]))
    ofrecerDeshacer(dicho, () => escribirTodas(clase, antes), tipo);
  else mostrarNotificacion(dicho, tipo);
  return antes;
}

const aTodos = ({ alumnos }: ClaseCargada, calificacion: string) =>
  alumnos.map((alumno): Calificado => [alumno, calificacion]);

/**
 * Tells what the mean leaves out: the criteria's weights, so that an exam of 40% counts as much as one homework, and work
 * without a mark, as many teachers leave it where nothing was handed in.
 */
function decirQueNoCuenta(alumnos: AlumnoCalificado[], actividades: Actividad[]): void {
  const hayPesos = new Set(actividades.map(({ idCriterio }) => idCriterio)).size > 1;
  const incompletos = alumnos.filter((alumno) => leFaltaAlguna(alumno, actividades)).length;
  if (!hayPesos && !incompletos) return;
  const dichos = [
    hayPesos && 'Este promedio no aplica los porcentajes de los criterios.',
    incompletos &&
      `${pluralizar(incompletos, 'alumno tiene', 'alumnos tienen')} actividades sin calificar, que no cuentan como 0.`,
    'Revísalo antes de publicar.',
  ];
  mostrarNotificacion(hayPesos ? 'Cada actividad cuenta igual' : 'Hay actividades sin calificar', 'info', {
    texto: dichos.filter(Boolean).join(' '),
  });
}

/** Names whoever has changed his group: the class's activities alone don't give his mean. */
function decirQuienesCambiaronDeGrupo(alumnos: AlumnoCalificado[]): void {
  const nombres = alumnos.filter(({ deOtroGrupo }) => deOtroGrupo.length).map(({ nombre }) => nombre);
  if (nombres.length)
    mostrarNotificacion('Cambio de grupo', 'info', {
      texto: `También cuenta lo que obtuvo en su grupo anterior: ${enumerar(nombres)}.`,
    });
}

/** Fills in final grades from the marks of the period's activities, as they are now. */
export const copiarDeActividades = conClase(async (cargada) => {
  const boton = botonPorId('btn-copiar-actividades');
  if (boton.disabled) return undefined;
  const renovada = await conEspera(boton, 'Copiando...', () =>
    conEspera(botonPorId('btn-guardar'), 'Copiando...', () => renovarClase(cargada)),
  );
  if (!esLaMisma(claseCargada(), cargada)) return undefined;
  if (!renovada)
    mostrarNotificacion('Son las notas de este dispositivo', 'info', {
      texto: 'No se pudo revisar si corregiste alguna en otro.',
    });
  const clase = renovada ?? cargada;
  const actividades = conSuEscala(clase);
  if (!actividades.length)
    return abrirDialogo({
      icono: 'info',
      titulo: 'Sin actividades calificadas',
      texto:
        'No tienes actividades registradas en este periodo para calcular notas automáticas. Puedes ingresar las calificaciones directamente en la tabla.',
    });
  const promedios = clase.alumnos.flatMap((alumno): Calificado[] => {
    const promedio = promedioDeActividades(alumno, actividades);
    return promedio === undefined ? [] : [[alumno, escribirCalificacion(promedio)]];
  });
  const antes = calificar(clase, promedios, `Se transfirieron ${promedios.length} notas desde actividades`, 'success');
  decirQuienesBajan(clase, antes);
  decirQuienesCambiaronDeGrupo(clase.alumnos);
  return decirQueNoCuenta(
    promedios.map(([alumno]) => alumno),
    actividades,
  );
});

export const asignarATodos = conClase(async (clase) => {
  const valor = await preguntarNota({
    titulo: 'Asignar calificación masiva',
    pregunta: 'Ingresa la calificación que deseas asignar a todos los alumnos (0.0 a 10.0):',
    confirmar: 'Aplicar',
    maximo: 10,
    siNoVale: 'Ingresa una calificación válida (0 a 10)',
  });
  if (valor === undefined) return;
  const calificacion = escribirCalificacion(valor);
  calificar(clase, aTodos(clase, calificacion), `Calificación ${calificacion} asignada a todos`, 'success');
});

export const limpiar = conClase(async (clase) => {
  const seguir = await confirmar({
    titulo: '¿Limpiar calificaciones?',
    texto: 'Se vaciarán las calificaciones ingresadas en la pantalla actual.',
    confirmar: 'Sí, limpiar',
  });
  if (seguir) calificar(clase, aTodos(clase, ''), 'Campos limpiados', 'info');
});
