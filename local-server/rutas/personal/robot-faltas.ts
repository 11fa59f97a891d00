/*
 * Lets staff with one permission read the absence robot's state and past runs, change its settings
 * and start it by hand. What the handlers share is the object that robotDe gives for the store:
 * the settings, the stamp of their last change and the list of runs. Both routes that change
 * settings end in guardar, which merges and stamps. A manual run hands the tasks from its request
 * straight to ejecutarRobot and does not pass through guardar.
 */
import type { Area } from '../../area';
import type { Cuenta, Momento } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { datos, exito } from '../../respuestas';
import { ejecutarRobot, robotDe } from '../../tienda/asistencia/robot';
import { esHora, exigir, textoDe } from '../leer';

/** Writes the robot's times. They are the school's own, though they look like universal ones. */
const conZeta = (cuando: Momento | undefined) => (cuando ? `${cuando}.000Z` : null);

/**
 * A task is off only when the body holds false itself. A missing field, null or the text "false"
 * leaves it on, so an empty body asks for all three.
 */
const leerTareas = (cuerpo: Record<string, unknown>) => ({
  procesarPlantel: cuerpo.procesarPlantel !== false,
  procesarClases: cuerpo.procesarClases !== false,
  enviarNotificaciones: cuerpo.enviarNotificaciones !== false,
});

/** The robot that records absences while nobody looks. */
export const robotDeFaltas: Area = ({ ruta, tienda }) => {
  const PERMISO = 'personal:configuracion';

  // Merges into the live settings, so keys that are not in cambios stay: the status route sends
  // only estadoRobot, and interval and hour survive it.
  function guardar(cambios: object, { persona }: Extract<Cuenta, { portal: 'personal' }>) {
    const robot = robotDe(tienda);
    Object.assign(robot.ajustes, cambios);
    robot.modificado = { cuando: momento(tienda.reloj.ahora()), por: persona.Nombre_Completo };
    return exito();
  }

  ruta('GET', '/api/robot-faltas/status', PERMISO, () => {
    const { ajustes, modificado, corridas } = robotDe(tienda);
    // Takes the first run as the latest, which needs corridas to be kept newest first. Before the
    // first run ultima is undefined, and its fields fall back to null or 0.
    const [ultima] = corridas;
    return datos({
      EstadoRobot: ajustes.estadoRobot,
      ProcesarPlantel: ajustes.procesarPlantel,
      ProcesarClases: ajustes.procesarClases,
      EnviarNotificaciones: ajustes.enviarNotificaciones,
      EjecucionAutomatica: ajustes.ejecucionAutomatica,
      IntervaloMinutos: ajustes.intervaloMinutos,
      HoraEjecucionDiaria: `1970-01-01T${ajustes.horaEjecucionDiaria}:00.000Z`,
      FechaModificacion: conZeta(modificado?.cuando),
      UsuarioModificacion: modificado?.por ?? null,
      UltimaEjecucionExitosa: conZeta(corridas.find(({ Estado }) => Estado === 'EXITOSO')?.FechaEjecucion),
      FechaUltimaEjecucion: conZeta(ultima?.FechaEjecucion),
      ObservacionesEjecucion: ultima?.Observaciones ?? null,
      RegistrosProcesados: ultima?.FaltasPlantel ?? 0,
    });
  });

  ruta('GET', '/api/robot-faltas/historial', PERMISO, () =>
    datos(robotDe(tienda).corridas.map((una) => ({ ...una, FechaEjecucion: conZeta(una.FechaEjecucion) }))),
  );

  ruta('POST', '/api/robot-faltas/status', PERMISO, ({ cuerpo, quien }) =>
    guardar({ estadoRobot: cuerpo.estado === true }, quien),
  );

  ruta('POST', '/api/robot-faltas/config', PERMISO, ({ cuerpo, quien }) => {
    // A missing field gives NaN and an empty text 0, and both are refused below, as is 0.5. The
    // text "15" passes as 15.
    const intervaloMinutos = Number(cuerpo.intervaloMinutos);
    const horaEjecucionDiaria = textoDe(cuerpo.horaEjecucionDiaria);
    exigir(Number.isInteger(intervaloMinutos) && intervaloMinutos > 0, 'El intervalo debe ser de al menos un minuto.');
    exigir(esHora(horaEjecucionDiaria), 'La hora de ejecución no es válida.');
    const { estadoRobot, ejecucionAutomatica } = cuerpo;
    // Unlike the tasks, these two switches are on only when they are exactly true, so a request
    // that omits estadoRobot turns the robot off.
    return guardar(
      {
        ...leerTareas(cuerpo),
        estadoRobot: estadoRobot === true,
        ejecucionAutomatica: ejecucionAutomatica === true,
        intervaloMinutos,
        horaEjecucionDiaria,
      },
      quien,
    );
  });

  ruta('POST', '/api/robot-faltas/run', PERMISO, ({ cuerpo }) => {
    const { Estado, Observaciones, FaltasPlantel, FaltasClases } = ejecutarRobot(tienda, leerTareas(cuerpo), 'MANUAL');
    // A skipped run is an ordinary answer with its reason, not an error.
    if (Estado === 'OMITIDO') return datos({ omitido: true, motivo: Observaciones || null });
    return datos({ omitido: false, TotalFaltas: FaltasPlantel + FaltasClases });
  });
};
