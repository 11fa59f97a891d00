import { randomUUID } from 'node:crypto';
import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import { esAsistida, sesionDe } from '../../../acceso/identidad';
import { nombreDe } from '../../../acceso/sesiones';
import type { Area, Peticion } from '../../../area';
import type { Cuenta, Portal } from '../../../modelo/tipos';
import { exito, Rechazo } from '../../../respuestas';
import { cuadernoDe } from '../../../tienda/asistente';
import { proponer, ROL } from '../../../tienda/sugerencias';
import { exigir, exigirRegla, textoDe } from '../../leer';
import { alertasDe } from './alertas';
import { DOCENTE } from './docente';
import { ALUMNO, TUTOR } from './familias';
import { consejoPara, explicar } from './guia';
import { loQueSeNiega, soloLoSuyo } from './permitido';
import { PERSONAL } from './personal';
import type { Pregunta, Respuesta, Tema } from './respuesta';

const TEMAS: Record<Portal, Tema[]> = { personal: PERSONAL, profesor: DOCENTE, tutor: TUTOR, alumno: ALUMNO };

const TODOS = ['personal', 'profesor', 'tutor', 'alumno'] as const;

const ARCHIVOS = '/api/chat/download/';

/** Reads the conversation, from the oldest message to the one right before the question. */
const leerDicho = (historial: unknown): string[] =>
  Array.isArray(historial) ? historial.slice(0, -1).map((dicho) => textoDe(dicho?.text)) : [];

type DeAlguien = Peticion<string, typeof TODOS>;

/** The assistant: its answers follow keywords, and ask what the screens ask. */
export const asistente: Area = ({ ruta, preguntar, admite, tienda, sesiones }) => {
  const cuaderno = ({ id }: Cuenta) => cuadernoDe(tienda, id);
  const enLugarDeOtro = ({ peticion }: DeAlguien) => esAsistida(sesiones, peticion);

  async function contestar(peticion: DeAlguien, escrita: string): Promise<Respuesta> {
    const { quien } = peticion;
    const texto = normalizarTextoBusqueda(escrita)
      .replace(/[¿?¡!.,]/g, ' ')
      .trim();
    if (/^(sugiero|propongo|sugerencia)\b/.test(texto)) {
      const { Id_Sugerencia } = proponer(tienda, quien, escrita, textoDe(peticion.cuerpo.currentPage));
      return {
        respuesta: `Gracias, tu sugerencia quedó registrada con el **folio #${Id_Sugerencia}**. La escuela la revisará.`,
      };
    }
    if (/\b(tour|recorrido)\b/.test(texto))
      return quien.portal === 'alumno'
        ? { respuesta: 'Tu portal no tiene recorridos guiados. Pregúntame qué quieres hacer y te digo cómo.' }
        : {
            respuesta:
              'Las pantallas con recorrido lo tienen también en tu menú de usuario: **Tour rápido**. En las demás, pregúntame qué quieres hacer.',
            action: 'iniciar_tour_guiado',
          };
    const exigirPermiso = (direccion: string) => {
      if (!admite(quien, direccion)) throw new Rechazo('SIN_PERMISO', 'Eso no lo puede hacer tu cuenta.');
    };
    const pregunta: Pregunta = {
      tienda,
      quien,
      dicho: leerDicho(peticion.cuerpo.history),
      escrita,
      texto,
      async leer<Dato>(direccion: string, encargo = {}) {
        const contestado = (await preguntar(peticion, direccion, encargo)) as { data?: Dato };
        return (contestado.data ?? contestado) as Dato;
      },
      ofrecerArchivo(nombre, direccion, consulta) {
        exigirPermiso(direccion);
        const clave = `${randomUUID()}-${nombre}`;
        cuaderno(quien).archivos.set(clave, { direccion, consulta });
        return { downloadUrl: ARCHIVOS + clave, fileName: nombre };
      },
      preparar(direccion, cuerpo) {
        exigirPermiso(direccion);
        const actionId = randomUUID();
        cuaderno(quien).propuestas.set(actionId, { direccion, cuerpo });
        return { confirmationRequired: true, actionId };
      },
    };
    if (/\bmi sesion\b/.test(texto))
      return {
        respuesta: `Eres **${nombreDe(quien)}**, entraste como **${ROL[quien.portal]}** y estás en \`${textoDe(peticion.cuerpo.currentPage, 'tu portal')}\`. Contesto con lo que tú puedes ver.`,
      };
    const consejo = consejoPara(quien, texto);
    if (consejo) return { respuesta: consejo };
    for (const [si, responder] of TEMAS[quien.portal]) {
      const respuesta = si.test(texto) && (await responder(pregunta).catch(loQueSeNiega));
      if (respuesta) return respuesta;
    }
    if (quien.portal !== 'personal' && /\b(institucion|inscritos)\b/.test(texto))
      return { respuesta: 'Las cifras de toda la escuela solo las ve su personal. Pregúntame por lo tuyo.' };
    return { respuesta: explicar(tienda, quien, escrita) };
  }

  ruta('POST', '/api/chat', TODOS, async (peticion) => {
    const escrita = textoDe(peticion.cuerpo.message);
    exigir(escrita, 'Escribe una pregunta.');
    const { respuesta, ...resto } = await contestar(peticion, escrita);
    const contestada = { respuesta: soloLoSuyo(peticion.quien, respuesta), ...resto };
    if (!enLugarDeOtro(peticion))
      cuaderno(peticion.quien).historial.push({ Mensaje: escrita, Respuesta: contestada.respuesta });
    return { success: true, ...contestada };
  });

  ruta('POST', '/api/chat/confirm', TODOS, async (peticion) => {
    const { propuestas } = cuaderno(peticion.quien);
    const id = textoDe(peticion.cuerpo.actionId);
    const propuesta = propuestas.get(id);
    exigirRegla(propuesta, 'Esta acción ya se atendió.');
    propuestas.delete(id);
    if (peticion.cuerpo.confirmed !== true) return { success: true, result: {} };
    const { direccion, cuerpo } = propuesta;
    const { message } = (await preguntar(peticion, direccion, { cuerpo })) as { message?: string };
    return { success: true, result: { resultado: message && `✅ ${message}` } };
  });

  ruta('GET', `${ARCHIVOS}:archivo`, TODOS, (peticion) => {
    const archivo = cuaderno(peticion.quien).archivos.get(peticion.params.archivo);
    if (!archivo) throw new Rechazo('NO_ENCONTRADO', 'Este archivo ya no está disponible. Pídelo de nuevo.');
    return preguntar(peticion, archivo.direccion, { consulta: archivo.consulta });
  });

  ruta('GET', '/api/chat/history', TODOS, (peticion) => ({
    success: true,
    history: enLugarDeOtro(peticion) ? [] : cuaderno(peticion.quien).historial,
  }));
  ruta('DELETE', '/api/chat/history', TODOS, (peticion) => {
    if (!enLugarDeOtro(peticion)) cuaderno(peticion.quien).historial = [];
    return exito();
  });

  ruta('GET', '/api/chat/proactive-alerts', TODOS, (peticion) => {
    const { avisadas } = cuaderno(peticion.quien);
    const sesion = sesionDe(sesiones, peticion.peticion) ?? '';
    const alerts = avisadas.has(sesion) || enLugarDeOtro(peticion) ? [] : alertasDe(tienda, peticion.quien);
    avisadas.add(sesion);
    return { success: true, hasAlerts: alerts.length > 0, alerts };
  });
};
