import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';

/** Reads one run, in which the risk of all students was worked out. */
const leerEjecucion = (crudo: Registro) => ({
  inicio: texto(crudo, 'Fecha_Inicio_MX'),
  tipo: texto(crudo, 'Tipo_Ejecucion'),
  procesados: numero(crudo, 'Alumnos_Procesados') ?? 0,
  altos: numero(crudo, 'Riesgo_Alto') ?? 0,
  criticos: numero(crudo, 'Riesgo_Critico') ?? 0,
  escaladas: numero(crudo, 'Escaladas') ?? 0,
  segundos: numero(crudo, 'Duracion_Segundos'),
  quien: texto(crudo, 'Ejecutado_Por'),
});

export type Ejecucion = ReturnType<typeof leerEjecucion>;

/** Asks for the last runs, the newest first. */
export const pedirEjecuciones = () =>
  pedir('/api/ews/ejecuciones', { filtros: { top: 10 }, leer: ({ data }) => listaDe(data, leerEjecucion) });

const TRES_MINUTOS = 180_000;

export const ejecutarMotor = (ciclo: string) =>
  pedir('/api/ews/motor/ejecutar', {
    cuerpo: { ciclo: ciclo || null },
    plazo: TRES_MINUTOS,
    siNadieContesta: 'Error de conexión al ejecutar el motor.',
    leer: ({ data }) =>
      unoDe(data, ({ resumen }) => {
        const crudo = registroDe(resumen);
        return {
          procesados: numero(crudo, 'alumnos_procesados'),
          altos: numero(crudo, 'riesgo_alto') ?? 0,
          criticos: numero(crudo, 'riesgo_critico') ?? 0,
        };
      }),
    siSeNiega: 'No se pudo ejecutar el motor.',
  });

/** Weights of the factors in per cent and thresholds of the alerts, each with the names under which it is read. */
const AJUSTES = {
  pesoAsisPlantel: ['Peso_AsisPlantel'],
  pesoAsisClases: ['Peso_AsisClases'],
  pesoCal: ['Peso_Cal'],
  pesoMatRep: ['Peso_MatRep', 'Peso_MateriaRep'],
  pesoDeuda: ['Peso_Deuda'],
  pesoInc: ['Peso_Inc', 'Peso_Incidencias'],
  diasAnalisis: ['Dias_Analisis'],
  faltasConsecUmbral: ['Faltas_Consec_Umbral'],
  montoDeudaUmbral: ['Monto_Deuda_Umbral'],
  diasAusenteUmbral: ['Dias_Ausente_Umbral'],
};

export type Ajustes = Record<keyof typeof AJUSTES, number>;

/** Reads the settings; those that the server leaves out are missing. */
const leerAjustes = (crudo: Registro): Partial<Ajustes> =>
  Object.fromEntries(
    Object.entries(AJUSTES).flatMap(([nombre, campos]) => {
      const valor = numero(crudo, ...campos);
      return valor === undefined ? [] : [[nombre, valor]];
    }),
  );

export const pedirAjustes = () =>
  pedir('/api/ews/config', {
    leer: ({ data }) => unoDe(data, leerAjustes),
    siSeNiega: 'No se pudieron cargar los ajustes.',
  });

export const guardarAjustes = (cuerpo: Ajustes) =>
  pedir('/api/ews/config', { metodo: 'PUT', cuerpo, siSeNiega: 'No se pudo guardar.' });
