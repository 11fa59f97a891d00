import type { Aviso } from '../modelo/avisos';
import { momento } from '../reloj';
import { escribirAviso, idPersona } from '../tienda/avisos/avisos';
import type { Tienda } from '../tienda/tienda';

type Contenido = Pick<Aviso, 'Tipo' | 'Titulo' | 'Mensaje'> & Partial<Aviso>;

const CIRCULAR: Contenido = {
  Tipo: 'DIRECTIVO_CIRCULAR',
  Titulo: 'Circular: entrega de avances',
  Mensaje: 'La entrega de avances del parcial será el próximo viernes en la sala de usos múltiples.',
  Origen_Rol: 'DIRECTIVO',
};

/** What each inbox already holds, the newest first. */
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
      Tipo: 'CLASE_TAREA',
      Titulo: 'Nueva actividad',
      Mensaje: 'Tienes una actividad por entregar en Matemáticas III.',
      Origen_Rol: 'DOCENTE',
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

const HORAS_ENTRE_AVISOS = 22;

/** Fills the inboxes of the people whom the start list names. Who reads little has the same so many times. */
export function sembrarAvisos(tienda: Tienda, veces = 1) {
  const hace = (horas: number) => momento(new Date(tienda.siembra.getTime() - horas * 3600_000));
  const archivar = (portal: Aviso['portal'], destinatario: Aviso['destinatario']) =>
    Array.from({ length: veces }, () => BUZONES[portal])
      .flat()
      .forEach((contenido, lugar) => {
        const enviado = hace((lugar + 1) * HORAS_ENTRE_AVISOS);
        tienda.avisos.push(escribirAviso(tienda, enviado, { portal, destinatario, ...contenido }));
      });
  archivar('personal', null);
  for (const cuenta of tienda.cuentas)
    if (cuenta.muestra && cuenta.portal !== 'personal') archivar(cuenta.portal, idPersona(cuenta));
}
