import type { LeccionDada } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Dia } from '../../modelo/tipos';
import { diaSemana, fechaDe, hora, horaDe, minutosDe } from '../../reloj';
import type { Tienda } from '../tienda';
import { leccionDada } from './asistencia';

/** Minutes before its beginning from which on a lesson can be opened. */
export const ANTICIPACION = 10;
/** Minutes after its beginning up to which a lesson is opened on time. */
export const APERTURA_A_TIEMPO = 10;
/** Minutes after the end at which a lesson that is still open closes by itself. */
const CIERRE = 5;
/** Minutes after the end up to which the roll call offers to open a lesson late without further words. */
const EXTEMPORANEA = 120;

/** Gives the day of a lesson that is on, or that was on last. */
export function ultimaFecha(tienda: Tienda, { Dia_Semana }: HorarioClase): Dia {
  return tienda.reloj.ultimosDias(7).find((fecha) => diaSemana(fecha) === Dia_Semana) ?? tienda.reloj.hoy();
}

/** Gives the minutes from the lesson's start until now, or until that moment, by the clock alone. */
export const minutosDesdeInicio = (
  tienda: Tienda,
  { Hora_Inicio }: Pick<HorarioClase, 'Hora_Inicio'>,
  momento = tienda.reloj.ahora(),
) => minutosDe(hora(momento)) - minutosDe(Hora_Inicio);

const minutosDesdeFin = (tienda: Tienda, { Hora_Fin }: HorarioClase) =>
  minutosDe(hora(tienda.reloj.ahora())) - minutosDe(Hora_Fin);

/**
 * Tells whether a lesson that nobody has closed ends now. One opened after its end stays open for the day. Where the school hears of it
 * only then, its marks are still on their way.
 */
export function debeCerrarse(tienda: Tienda, horario: HorarioClase, dada: LeccionDada): boolean {
  const { id_clase, fecha, hora_activacion, sabida = 0 } = dada;
  const ahora = tienda.reloj.ahora().getTime();
  const cierre = fechaDe(fecha, horario.Hora_Fin).getTime() + CIERRE * 60_000;
  if (sabida >= cierre && ahora < sabida + CIERRE * 60_000 && !tienda.marcas.has(id_clase)) return false;
  return (
    fecha < tienda.reloj.hoy() || (ahora >= cierre && minutosDe(hora_activacion) < minutosDe(horario.Hora_Fin) + CIERRE)
  );
}

type Motivo = 'ANTICIPADO' | 'EXPIRADO' | 'FECHA_DISTINTA' | 'CERRADA' | 'CERRADA_AUTO';

interface EstadoActivacion {
  motivo_bloqueo: Motivo | null;
  puede_activar: boolean;
  es_extemporaneo: boolean;
  es_en_curso: boolean;
  mensaje_estado: string;
}

/** Tells how a lesson stands that is not open, and why it can't be opened. */
export function estadoActivacion(tienda: Tienda, horario: HorarioClase, fecha: Dia): EstadoActivacion {
  const dada = leccionDada(tienda, horario, fecha);
  const estado = { motivo_bloqueo: null, puede_activar: false, es_extemporaneo: false, es_en_curso: false };
  if (dada?.clase_cerrada) {
    const motivo_bloqueo = dada.es_cierre_automatico ? 'CERRADA_AUTO' : 'CERRADA';
    return { ...estado, motivo_bloqueo, mensaje_estado: 'La sesión de clase fue finalizada.' };
  }
  if (dada) return { ...estado, mensaje_estado: `Clase activada a las ${dada.hora_activacion}.` };
  if (fecha < tienda.reloj.hoy() && tienda.esLectivo(horario, fecha))
    return { ...estado, motivo_bloqueo: 'CERRADA_AUTO', mensaje_estado: 'La clase terminó sin pase de lista.' };
  if (fecha !== tienda.reloj.hoy() || horario.Dia_Semana !== diaSemana(fecha)) {
    const mensaje_estado = `Esta clase está programada para los días ${horario.Dia_Semana}.`;
    return { ...estado, motivo_bloqueo: 'FECHA_DISTINTA', mensaje_estado };
  }
  const desdeInicio = minutosDesdeInicio(tienda, horario);
  const desdeFin = minutosDesdeFin(tienda, horario);
  if (desdeInicio < -ANTICIPACION) {
    const mensaje_estado = `La clase inicia a las ${horario.Hora_Inicio}. Podrás activarla a partir de las ${ventana(horario)[0]}.`;
    return { ...estado, motivo_bloqueo: 'ANTICIPADO', mensaje_estado };
  }
  if (desdeFin > EXTEMPORANEA)
    return { ...estado, motivo_bloqueo: 'EXPIRADO', mensaje_estado: 'La ventana de activación de la clase expiró.' };
  return {
    ...estado,
    puede_activar: true,
    es_extemporaneo: desdeFin >= 0,
    es_en_curso: desdeInicio >= 0 && desdeFin < 0,
    mensaje_estado: 'Activa la clase ahora para habilitar el pase de lista de tus alumnos.',
  };
}

/** Gives the times between which a lesson is opened on time. */
export const ventana = ({ Hora_Inicio }: HorarioClase) => {
  const inicio = minutosDe(Hora_Inicio);
  return [horaDe(inicio - ANTICIPACION), horaDe(inicio + APERTURA_A_TIEMPO)] as const;
};
