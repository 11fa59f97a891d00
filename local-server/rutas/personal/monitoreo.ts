/*
 * Answers the monitoring panel and sends the notices that management writes from it. What the
 * panel sends as filters is turned into a scope, from which the view for a role is made. Sending
 * has a narrower door than looking: after the route's permission, the sender's role is checked as
 * well. Notices go to the guardians of a whole class or to one teacher, and the answer tells the
 * sender who was reached.
 */
import type { Area } from '../../area';
import { claveDeClase, type Rol } from '../../modelo/tipos';
import { datos, exito, Rechazo } from '../../respuestas';
import type { Ambito } from '../../tienda/ambito';
import {
  type Comunicado,
  comunicarADocentes,
  comunicarATutores,
  quienesNoOyen,
  quienesNoTienenTutor,
} from '../../tienda/avisos/comunicados';
import { clasesActivas } from '../../tienda/personas/tutorias';
import { claseCompleta, nombresDeClase } from '../../vistas/clase';
import { vistaMonitoreo } from '../../vistas/personal/monitoreo';
import { exigir, leerProfesor, textoDe } from '../leer';

/**
 * The first list may choose whose view to see, the second may send notices. The two are
 * independent: role 6 is in both, while 3 and 7 can send but not choose.
 */
const GENERALES: Rol[] = ['1', '6'];
const DIRIGEN: Rol[] = ['1', '3', '6', '7'];
const TODOS = 'TODOS';

/** Monitoring: one answer for each role, and what the school's management does about what it sees. */
export const monitoreo: Area = ({ ruta, tienda }) => {
  const claseCon = (codigo: string) => clasesActivas(tienda).find((clase) => claveDeClase(clase) === codigo);
  const filtro = (valor: unknown) => textoDe(valor).replace(TODOS, '');

  // Nothing is refused here: a period that matches none is left undefined, and a range other than
  // the week or the partial falls back to today.
  function leerAmbito({ turno, idGrupo, idPeriodo, rango }: Record<string, string | undefined>): Ambito {
    return {
      turno: filtro(turno),
      clase: filtro(idGrupo),
      periodo: tienda.periodos.find(({ Id_Periodo }) => String(Id_Periodo) === filtro(idPeriodo)),
      rango: rango === 'semana' || rango === 'parcial' ? rango : 'hoy',
    };
  }

  // Each group goes out under its class's full key, the same code that comes back as idGrupo in
  // the filter and in a notice to guardians. The periods are those of the active cycle, so without
  // one there are none.
  ruta('GET', '/api/monitoreo/filtros/opciones', 'personal:monitoreo', () =>
    datos({
      turnos: [...tienda.turnos.values()],
      grupos: clasesActivas(tienda).map((clase) => ({
        ...nombresDeClase(tienda, clase),
        Id_Grupo: claveDeClase(clase),
        Id_Turno: clase.Id_Turno,
      })),
      periodos: tienda.periodos.filter(({ Id_Ciclo }) => Id_Ciclo === tienda.cicloActivo()?.Id_Ciclo),
    }),
  );

  /** Shows monitoring. Only the general administrators can see it as another role does. */
  ruta('GET', '/api/monitoreo/adaptativo', ['personal:monitoreo', 'personal:jefe_docentes'], ({ quien, consulta }) => {
    const { Id_ROL } = quien.persona;
    // For any other role the wish is ignored without an error. The role used goes back with the
    // data, so that the panel knows which view it got.
    const rolEfectivo = GENERALES.includes(Id_ROL) ? textoDe(consulta.rolVista, Id_ROL) : Id_ROL;
    return { ...datos(vistaMonitoreo(tienda, rolEfectivo, leerAmbito(consulta))), rolEfectivo };
  });

  const exigirMando = (rol: Rol) => {
    if (!DIRIGEN.includes(rol))
      throw new Rechazo('SIN_PERMISO', 'Solo la dirección y la jefatura de docentes pueden enviar estos avisos.');
  };

  // Class and message are both checked before anything goes out, so a refusal reaches no guardian.
  function alertarTutores({ idGrupo, mensaje }: Record<string, unknown>) {
    const clase = claseCon(textoDe(idGrupo));
    exigir(clase, 'El grupo seleccionado no existe.');
    const Mensaje = textoDe(mensaje);
    exigir(Mensaje, 'El mensaje no puede estar vacío.');
    const comunicado: Comunicado = {
      Tipo: 'DIRECTIVO_CIRCULAR',
      Titulo: 'Aviso de Dirección',
      Mensaje,
      Prioridad: 'high',
      porWhatsApp: true,
    };
    const alumnos = tienda.alumnosDe(clase);
    // The number reached goes into the message and also into the note on who doesn't hear of it.
    const cuantos = comunicarATutores(tienda, alumnos, comunicado);
    const enviado = `Se avisó a ${cuantos} tutores de ${claseCompleta(nombresDeClase(tienda, clase))}.`;
    return exito(`${enviado}${quienesNoOyen(tienda, cuantos, comunicado)}${quienesNoTienenTutor(tienda, alumnos)}`);
  }

  // Unlike a notice to guardians, a summons may come without a message, as it has a text of its
  // own.
  function citarDocente({ idProfesor, mensaje }: Record<string, unknown>) {
    const profesor = leerProfesor(tienda, idProfesor);
    comunicarADocentes(tienda, [profesor], {
      Tipo: 'DIRECTIVO_CIRCULAR',
      Titulo: 'Citatorio de Dirección',
      Mensaje: textoDe(mensaje, 'Preséntate en la dirección del plantel.'),
      Prioridad: 'critical',
    });
    return exito(`Se citó a ${profesor.Nombre_Completo} a la dirección.`);
  }

  ruta('POST', '/api/monitoreo/acciones/directiva', 'personal:monitoreo', ({ quien, cuerpo }) => {
    // Comes before the action is looked at, so a role without command gets the same refusal
    // whatever it asks for.
    exigirMando(quien.persona.Id_ROL);
    if (cuerpo.tipoAccion === 'ALERTA_TUTORES') return alertarTutores(cuerpo);
    exigir(cuerpo.tipoAccion === 'CITATORIO_DOCENTE', 'La acción solicitada no existe.');
    return citarDocente(cuerpo);
  });

  ruta('POST', '/api/monitoreo/recordatorio-docente', 'personal:monitoreo', ({ quien, cuerpo }) => {
    exigirMando(quien.persona.Id_ROL);
    const profesor = leerProfesor(tienda, cuerpo.idProfesor);
    // The classroom may be missing; the sentence then leaves out its " en …" altogether. The link
    // opens the roll call of the very lesson.
    const donde = textoDe(cuerpo.aula);
    comunicarADocentes(tienda, [profesor], {
      Tipo: 'DIRECTIVO_RECORDATORIO_PASE',
      Titulo: 'Recordatorio de pase de lista',
      Mensaje: `Tu clase de ${textoDe(cuerpo.materia)}${donde && ` en ${donde}`} inició a las ${textoDe(cuerpo.horaInicio)}. Pasa lista cuanto antes.`,
      Prioridad: 'high',
      Url: `/profesor/pase-lista.html?horario=${encodeURIComponent(textoDe(cuerpo.idHorarioClase))}`,
    });
    return exito(`Se envió el recordatorio a ${profesor.Nombre_Completo}.`);
  });
};
