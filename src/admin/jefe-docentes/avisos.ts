// Notices of the head of teachers to teachers, and to the prefecture.
import { html } from 'lit-html';
import { dato } from '../../runtime/dato';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { pluralizar } from '../../runtime/formato/texto';
import { distinguir } from '../../runtime/formulario/opciones';
import { emitirAviso } from '../comun/aviso-circular';
import { leerCampo, prepararBorrador } from '../comun/borrador';
import type { Discrepancia } from '../comun/datos/alertas-personal';
import type { AvisoCircular } from '../comun/datos/avisos-circulares';
import { estaDeBaja, type Profesor } from '../comun/datos/profesores';

const RECORDATORIO = 'DIRECTIVO_RECORDATORIO_PASE';

const TIPOS = [
  [RECORDATORIO, 'Recordatorio oficial de pase de lista'],
  ['DIRECTIVO_AVISO', 'Comunicado urgente de jefatura'],
  ['SOLICITUD_REPORTE', 'Solicitud de reporte de calificaciones/faltas'],
] as const;

const paraDocente = (aviso: { idDestino: string; tipo: string; mensaje: string }): AvisoCircular => ({
  ...aviso,
  rolDestino: 'PROFESOR',
  titulo: 'Aviso de jefatura de docentes',
  prioridad: 'high',
  url: '/profesor/mensajes.html?tab=notificaciones',
});

/** Reminds the teacher of one class that its roll has not been called. */
export const enviarAlertaDocente = (idProfesor: string, profesor: string) =>
  emitirAviso({
    icono: 'warning',
    titulo: 'Notificar al profesor',
    texto: `¿Enviar alerta directa a ${profesor} para registrar el pase de lista de su sesión?`,
    confirmar: 'Enviar aviso',
    cancelar: 'Cerrar',
    tono: 'precaucion',
    aviso: () =>
      paraDocente({
        idDestino: idProfesor,
        tipo: RECORDATORIO,
        mensaje: 'Recordatorio institucional: favor de registrar el pase de lista de su sesión en curso.',
      }),
    hecho: { titulo: 'Aviso enviado', texto: `Se notificó a ${profesor} en su portal docente.`, cierraEn: 2000 },
  });

const [DESTINATARIO, TIPO, MENSAJE] = ['aviso-destinatario', 'aviso-tipo', 'aviso-mensaje'];

const borrador = prepararBorrador();

/** Writes to one teacher, or to all who are in class now. */
export async function abrirModalEmitirAvisoDocente(
  docentes: readonly Pick<Profesor, 'id' | 'nombre' | 'correo' | 'estado' | 'materias'>[],
) {
  const destinatarios = distinguir(
    docentes.map((uno) => ({
      id: uno.id,
      nombre: `${uno.nombre} (${estaDeBaja(uno) ? 'Inactivo' : pluralizar(uno.materias, 'materia', 'materias')})`,
      distintivo: uno.correo,
    })),
  ).map(({ id, nombre }) => [id, nombre] as const);
  await emitirAviso({
    icono: undefined,
    titulo: 'Emitir aviso a plantilla docente',
    contenido: html`
        ${borrador.lista(DESTINATARIO, 'Destinatario:', [['TODOS', 'Todos los profesores en sesión activa'], ...destinatarios])}
        <p class="-mt-2 mb-3 text-start text-sm text-ink-2">En sesión activa está quien tiene clase en este momento. A todos los docentes les escribes en Notificaciones.</p>
        ${borrador.lista(TIPO, 'Tipo de aviso:', TIPOS)}
        ${borrador.texto(MENSAJE, 'Mensaje institucional:', 'Escriba el comunicado para el profesor...')}`,
    confirmar: 'Despachar aviso',
    tono: 'precaucion',
    aviso: () =>
      paraDocente({
        mensaje: leerCampo(MENSAJE, 'El mensaje no puede estar vacío'),
        idDestino: leerCampo(DESTINATARIO),
        tipo: leerCampo(TIPO),
      }),
    hecho: {
      titulo: 'Aviso despachado',
      texto: 'El comunicado se ha transmitido al buzón del profesor y sus terminales.',
      cierraEn: 2000,
    },
    alTerminar: borrador.olvidar,
  });
}

/** Has the prefecture look for a student who is at school and not in class. */
export const avisarAPrefectura = ({ alumno, grado, grupo, entrada, materia }: Discrepancia) =>
  emitirAviso({
    icono: 'warning',
    titulo: 'Localización de alumno en plantel',
    contenido: html`
        <dl class="grid gap-2 text-start">${dato('Alumno:', alumno)}${dato('Incidencia:', 'Marcó entrada al plantel pero el docente reportó falta en el aula.')}</dl>
        <p class="mt-3 text-bad-ink">¿Emitir alerta prioritaria a Prefectura para búsqueda inmediata en áreas comunes?</p>`,
    confirmar: 'Emitir alerta a prefectura',
    tono: 'peligro',
    aviso: () => ({
      rolDestino: '5',
      tipo: 'DISCREPANCIA_AULA',
      titulo: 'Localizar a un alumno en el plantel',
      mensaje: `${alumno} (${nombrarGrupo({ grado, grupo }) || 'sin grupo'}) entró al plantel a las ${entrada || '--:--'} y tiene falta en ${materia}.`,
      prioridad: 'critical',
    }),
    hecho: {
      titulo: 'Prefectura notificada',
      texto: 'Se ha enviado la ficha del alumno a las terminales de prefectura y apoyo.',
      cierraEn: 2500,
    },
  });
