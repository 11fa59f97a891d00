import { changedInboxItem, newInboxItem } from '../../../src/velmar-app/engine/inbox';
import type { PillarKey } from '../../../src/velmar-app/engine/life-profile';
import { recommendByMood } from '../../../src/velmar-app/engine/mood';
import { changedLifeProfile, lifePillars, mergePillarGoals } from '../../../src/velmar-app/engine/pillars';
import type { InboxItem, MoodKey, TaskRecord } from '../../../src/velmar-app/engine/planning-records';
import { newProject } from '../../../src/velmar-app/engine/projects';
import { newSession, newTask, type TaskChanges } from '../../../src/velmar-app/engine/tasks';
import { diaSemana, fechaDe, sumarDias } from '../../reloj';
import { MARCAS } from '../../semilla/marcas';
import { entornoDe, type Persona } from './persona';
import type { Velmar } from './velmar';

/** The demo account, which `npm start` names. */
export const DEMOSTRACION = {
  nombre: 'Valeria Campos',
  email: 'valeria@velmar.example',
  edad: 15,
  sexo: 'Femenino',
  ocupacion: 'Estudiante',
  avatarColor: '#EDA7AF',
  rachaDias: 6,
};

/** An account whose texts could harm a page that doesn't take them for text. */
export const CON_MARCAS = { ...DEMOSTRACION, nombre: MARCAS.join(' '), email: 'marcas@velmar.example' };

const fija = (
  titulo: string,
  horaInicio: string,
  horaFin: string,
  categoria: TaskRecord['categoria'],
): TaskChanges => ({
  titulo,
  horaInicio,
  horaFin,
  categoria,
  tipoTarea: 'FIJA',
});
const flexible = (
  titulo: string,
  minutosEstimados: number,
  categoria: TaskRecord['categoria'],
  energiaRequerida: TaskRecord['energiaRequerida'] = 'MEDIA',
): TaskChanges => ({ titulo, minutosEstimados, categoria, energiaRequerida });

/** Valeria's week: afternoons only, as she is at school in the morning. */
const SEMANA: Record<string, TaskChanges[]> = {
  Lunes: [
    fija('Clase de inglés', '16:00', '17:00', 'ESTUDIO'),
    flexible('Resolver los ejercicios de ecuaciones', 40, 'ESTUDIO', 'ALTA'),
    flexible('Ordenar mi cuarto', 20, 'HOGAR', 'SUAVE'),
  ],
  Martes: [
    fija('Entrenamiento de voleibol', '17:00', '18:30', 'BIENESTAR'),
    flexible('Leer el capítulo de Historia', 35, 'ESTUDIO'),
    flexible('Practicar guitarra', 25, 'CREATIVO', 'SUAVE'),
  ],
  Miércoles: [
    fija('Clase de inglés', '16:00', '17:00', 'ESTUDIO'),
    { ...flexible('Redactar el reporte de laboratorio', 50, 'ESTUDIO', 'ALTA'), prioridad: 'ALTA' },
  ],
  Jueves: [
    fija('Entrenamiento de voleibol', '17:00', '18:30', 'BIENESTAR'),
    flexible('Repasar el vocabulario de inglés', 20, 'ESTUDIO', 'SUAVE'),
    flexible('Preparar la exposición de Biología', 45, 'ESTUDIO', 'ALTA'),
  ],
  Viernes: [
    flexible('Poner al día los apuntes de la semana', 30, 'ESTUDIO'),
    flexible('Llamar a mi abuela', 15, 'PERSONAL', 'SUAVE'),
  ],
  Sábado: [
    fija('Ayudar en la papelería de mi tía', '10:00', '13:00', 'TRABAJO'),
    flexible('Diseñar las tarjetas que vendo', 45, 'EMPRENDIMIENTO'),
  ],
  Domingo: [flexible('Planear la semana', 20, 'PERSONAL', 'SUAVE')],
};

/** Her thoughts, the newest first, with how many days ago she had them. */
const PENSAMIENTOS: [hace: number, pensamiento: string, cambios?: Partial<InboxItem>][] = [
  [0, 'Preguntar si hay práctica el sábado'],
  [1, 'Buscar ideas para el regalo de mi abuela'],
  [2, 'Investigar qué necesito para vender mis tarjetas en la feria de la escuela y hacer un presupuesto'],
  [3, 'Devolver los libros de la biblioteca', { estado: 'RESUELTO' }],
];

const ANIMOS: MoodKey[] = ['CALMA', 'ENFOCADO', 'CANSADO', 'ALEGRE', 'CREATIVO', 'ENFOCADO', 'ANSIOSO'];

const DIAS = 20;

/** Finishes a task of the past, with the time that it took; one of yesterday's stays open. */
function terminar(velmar: Velmar, persona: Persona, tarea: TaskRecord): TaskRecord {
  const minutos = tarea.minutosEstimados + ((tarea.idTarea * 7) % 16) - 5;
  const inicio = fechaDe(tarea.fechaProgramada, tarea.horaInicio ?? '18:45');
  const fin = new Date(inicio.getTime() + minutos * 60_000).toISOString();
  persona.sesiones.unshift({
    ...newSession({ idTarea: tarea.idTarea, minutosEstimados: tarea.minutosEstimados }, velmar.nuevoId(), inicio),
    segundosTotalesInvertidos: minutos * 60,
    resultadoAlarma: 'COMPLETADA_A_TIEMPO',
    calificacionDisfrute: 5,
    fechaFin: fin,
  });
  return { ...tarea, estado: 'COMPLETADA', minutosRealesAcumulados: minutos, fechaCompletada: fin };
}

function sembrarCabeza({ reloj, nuevoId }: Velmar, persona: Persona) {
  const { idUsuario } = persona.perfil;
  const haceDias = (dias: number, aLas: string) => fechaDe(sumarDias(reloj.hoy(), -dias), aLas);
  persona.buzon = PENSAMIENTOS.map(([hace, pensamiento, cambios = {}]) => {
    const momento = haceDias(hace, '07:10');
    const ids = { idPendiente: nuevoId(), idUsuario };
    return changedInboxItem(newInboxItem({ pensamiento }, ids, momento), cambios, momento);
  });
  for (const [lugar, claveAnimo] of ANIMOS.entries()) {
    const fuente = { tasks: [], inbox: [], history: persona.animos, recent: [] };
    persona.animos = recommendByMood(
      fuente,
      { claveAnimo },
      haceDias(ANIMOS.length - lugar, lugar % 2 ? '07:20' : '16:30'),
    ).history;
  }
  const venta = {
    nombre: 'Tarjetas Luna',
    objetivoPrincipal: 'Vender 40 tarjetas hechas a mano antes de diciembre',
    palabrasClave: 'tarjetas, feria',
    metaHorasSemanal: 3,
  };
  const conMetas: PillarKey[] = ['MENTALIDAD', 'SALUD'];
  persona.vida.perfil = changedLifeProfile(persona.vida.perfil, {
    pilares5am: mergePillarGoals(lifePillars.map(({ clave, ejemploSmart }) => ({ clave, ...ejemploSmart }))).filter(
      ({ clave }) => conMetas.includes(clave),
    ),
  });
  persona.proyectos = [newProject(venta, { idProyecto: nuevoId(), idUsuario }, haceDias(DIAS, '12:00'))];
}

/** Fills somebody's agenda, three weeks back and three ahead. */
export function sembrarMes(velmar: Velmar, persona: Persona) {
  sembrarCabeza(velmar, persona);
  const hoy = velmar.reloj.hoy();
  for (let lugar = -DIAS; lugar <= DIAS; lugar++) {
    const fechaProgramada = sumarDias(hoy, lugar);
    const delDia = SEMANA[diaSemana(fechaProgramada)] ?? [];
    for (const [orden, plan] of delDia.entries()) {
      const ids = { idTarea: velmar.nuevoId(), idUsuario: persona.perfil.idUsuario };
      const creada = fechaDe(sumarDias(fechaProgramada, -3), '19:00');
      const tarea = newTask({ ...plan, fechaProgramada }, ids, entornoDe(persona), creada);
      const quedaAbierta = lugar >= 0 || (lugar === -1 && orden === delDia.length - 1);
      persona.tareas.push(quedaAbierta ? tarea : terminar(velmar, persona, tarea));
    }
  }
}

export function ponerMarcas(persona: Persona) {
  let vez = 0;
  const marca = () => MARCAS[vez++ % MARCAS.length] as string;
  persona.perfil.ocupacion = marca();
  for (const tarea of persona.tareas)
    Object.assign(tarea, { titulo: marca(), descripcion: marca(), metaVinculada: marca() });
  for (const uno of persona.buzon) uno.pensamiento = uno.titulo = marca();
  const { perfil, mensajesChat } = persona.vida;
  Object.assign(perfil, { objetivosCortoPlazo: marca(), objetivosMedianoPlazo: marca(), objetivosLargoPlazo: marca() });
  for (const pilar of perfil.pilares5am ?? []) Object.assign(pilar, { tituloSmart: marca(), especifico: marca() });
  for (const uno of mensajesChat) uno.mensaje = marca();
  for (const proyecto of persona.proyectos) Object.assign(proyecto, { nombre: marca(), objetivoPrincipal: marca() });
}
