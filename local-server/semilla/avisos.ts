import type { Aviso } from '../modelo/avisos';
import { momento } from '../reloj';
import { escribirAviso, idPersona } from '../tienda/avisos/avisos';
import { direccionDelCaso } from '../tienda/avisos/personal';
import type { Tienda } from '../tienda/tienda';

type Contenido = Pick<Aviso, 'Tipo' | 'Titulo' | 'Mensaje'> & Partial<Aviso>;

const CIRCULAR: Contenido = {
  Tipo: 'DIRECTIVO_CIRCULAR',
  Titulo: 'Circular: entrega de avances',
  Mensaje: 'La entrega de avances del parcial será el próximo viernes en la sala de usos múltiples.',
  Origen_Rol: 'DIRECTIVO',
};

/** Notices that each inbox holds already, the newest first. */
const BUZONES: Record<Aviso['portal'], Contenido[]> = {
  personal: [
    {
      Tipo: 'COBRANZA_PAGO_RECIBIDO',
      Titulo: 'Pago recibido en caja',
      Mensaje: 'Se registró el pago de una colegiatura por $1,250.00.',
      destinatario: '8',
    },
    {
      Tipo: 'DOCENTE_PASE_PENDIENTE',
      Titulo: 'Pase de lista pendiente',
      Mensaje: 'Una clase del turno matutino terminó sin pase de lista.',
      Prioridad: 'high',
      destinatario: '7',
    },
    { ...CIRCULAR, Leida: true },
    {
      Tipo: 'COBRANZA_CORTE_CAJA',
      Titulo: 'Corte de caja conciliado',
      Mensaje: 'La caja cerró sin diferencias.',
      destinatario: '8',
      Url: '/admin/cobranza/corte-caja.html',
      Leida: true,
    },
  ],
  profesor: [
    {
      Tipo: 'DIRECTIVO_CIERRE_CALIFICACIONES',
      Titulo: 'Cierre de calificaciones',
      Mensaje: 'La captura del parcial cierra en tres semanas.',
      Prioridad: 'high',
      Origen_Rol: 'DIRECTIVO',
    },
    { ...CIRCULAR, Leida: true },
  ],
  alumno: [
    {
      Tipo: 'DIRECTIVO_CITA_ORIENTACION',
      Titulo: 'Cita con orientación',
      Mensaje: 'Te esperamos mañana a las 11:00 en el cubículo de orientación.',
      Prioridad: 'critical',
      Origen_Rol: 'DIRECTIVO',
      Leida: true,
    },
    {
      Tipo: 'CLASE_TAREA',
      Titulo: 'Nueva actividad',
      Mensaje: 'Tienes una actividad por entregar en Matemáticas III.',
      Origen_Rol: 'PROFESOR',
    },
    { ...CIRCULAR, Leida: true },
  ],
  tutor: [
    {
      Tipo: 'PAGO_REGISTRADO',
      Titulo: 'Pago registrado',
      Mensaje: 'Recibimos el pago de la inscripción. Gracias.',
    },
    { ...CIRCULAR, Leida: true },
  ],
};

/** Reports to the office: every priority has one, and everybody who writes. */
function incidencias(tienda: Tienda): Contenido[] {
  const [asignacion] = tienda.asignaciones.values();
  const alumno = asignacion && tienda.alumnosDe(asignacion).at(-1);
  if (!alumno) return [];
  const { Id_Alumnado, Nombre_Completo } = alumno;
  const { Id_Materia, Id_Profesor } = asignacion;
  const Url = direccionDelCaso(Id_Alumnado);
  return [
    {
      Tipo: 'INCIDENCIA_DISCIPLINARIA',
      Titulo: 'Pelea en el salón',
      Mensaje: `${Nombre_Completo} y otro compañero se golpearon durante la clase.`,
      Prioridad: 'critical',
      Origen_Rol: 'PROFESOR',
      Url,
      Id_Materia,
      Id_Profesor,
      Id_Alumnado,
    },
    {
      Tipo: 'TUTOR_SOLICITUD_CITA',
      Titulo: 'Un tutor solicita una cita',
      Mensaje: `El tutor de ${Nombre_Completo} pide hablar con Dirección esta semana.`,
      Prioridad: 'medium',
      Origen_Rol: 'TUTOR',
      Url,
      Id_Alumnado,
    },
    {
      Tipo: 'SISTEMA_HORARIO_INCOMPLETO',
      Titulo: 'Hay grupos sin horario',
      Mensaje: 'Algunos grupos aún no tienen horario de clases.',
      Prioridad: 'warning',
      Url: '/admin/horarios-clases.html',
    },
    {
      Tipo: 'ALUMNO_PROPUESTA',
      Titulo: 'Propuesta para el festival',
      Mensaje: `${Nombre_Completo} propone un concurso de talentos.`,
      Prioridad: 'info',
      Icono: 'campaign',
      Origen_Rol: 'ALUMNO',
      Id_Alumnado,
      Leida: true,
    },
  ];
}

const HORAS_ENTRE_AVISOS = 22;

/** Fills the inboxes of people on the start list, `veces` times over for who reads little. */
export function sembrarAvisos(tienda: Tienda, veces = 1) {
  const hace = (horas: number) => momento(new Date(tienda.siembra.getTime() - horas * 3600_000));
  const buzones = { ...BUZONES, personal: [...BUZONES.personal, ...incidencias(tienda)] };
  const archivar = (portal: Aviso['portal'], destinatario: Aviso['destinatario']) =>
    Array.from({ length: veces }, () => buzones[portal])
      .flat()
      .map((contenido, lugar) => ({ contenido, enviado: hace((lugar + 1) * HORAS_ENTRE_AVISOS) }))
      .reverse()
      .forEach(({ contenido, enviado }) => {
        tienda.avisos.unshift(escribirAviso(tienda, enviado, { portal, destinatario, ...contenido }));
      });
  archivar('personal', null);
  for (const cuenta of tienda.cuentas)
    if (cuenta.muestra && cuenta.portal !== 'personal') archivar(cuenta.portal, idPersona(cuenta));
}
