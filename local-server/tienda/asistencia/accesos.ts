import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Acceso } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Alumno } from '../../modelo/tipos';
import { dia, hora, minutosDe } from '../../reloj';
import { avisarTutores, retirarDeOficinas } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { anunciarAcceso } from './anuncios';
import { accesoDe, marcaDe } from './asistencia';
import { correccionPendiente } from './corte-tolerancia';
import { idClase } from './historia';
import { esPresencia, ultimaMarca } from './marcas-en-clase';
import { anotarSegundos } from './puerta';

interface Paso {
  movimiento: 'ENTRADA' | 'SALIDA';
  metodo: Acceso['Metodo_Verificacion'];
  /** Given by whoever records it; else the clock decides. */
  estado?: Acceso['Edo_de_asistencia'];
  /** When it happened, if not now. */
  momento?: Date;
  /** The lesson that has him by its code, where no gate has seen him. */
  enClase?: HorarioClase;
}

const TITULOS = { ENTRADA: 'Entrada al plantel', SALIDA: 'Salida del plantel', RETARDO: 'Entrada con retardo' };

/** Keeps a student's day at the gate; open pages hear of it. */
export function guardarAcceso(tienda: Tienda, alumno: Alumno, acceso: Acceso): void {
  const deEseDia = tienda.accesos.get(acceso.Fech_Asis) ?? new Map<number, Acceso>();
  tienda.accesos.set(acceso.Fech_Asis, deEseDia.set(alumno.Id_Alumnado, acceso));
  if (acceso.Edo_de_asistencia !== 'FALTA') retirarDeOficinas(tienda, alumno, acceso.Fech_Asis);
  anunciarAcceso(tienda, alumno);
}

/** Gives a student's day at the gate with one more passage. */
export function conPaso(tienda: Tienda, alumno: Alumno, paso: Paso): Acceso {
  const { movimiento, metodo, momento = tienda.reloj.ahora() } = paso;
  const fecha = dia(momento);
  const cuando = hora(momento);
  const plantel = tienda.plantelDelDia(alumno, fecha, cuando);
  const retraso = plantel ? minutosDe(cuando) - minutosDe(plantel.Hra_Entrada) : 0;
  const salida =
    movimiento === 'SALIDA' && !tienda.suspension(fecha, tienda.situacionEn(alumno, fecha))
      ? plantel?.Hra_Salida
      : undefined;
  const anterior = accesoDe(tienda, alumno, fecha);
  // Who goes home was at school, though nobody saw him come.
  const estadoAnterior = anterior && anterior.Edo_de_asistencia !== 'FALTA' ? anterior.Edo_de_asistencia : 'ASISTENCIA';
  const estado = paso.estado ?? (plantel && retraso > plantel.Tolerancia ? 'RETARDO' : 'ASISTENCIA');
  return {
    Id_Asistencia: idClase(alumno.Id_Alumnado, fecha),
    Id_Alumnado: alumno.Id_Alumnado,
    Fech_Asis: fecha,
    Hora_ingreso: movimiento === 'ENTRADA' ? cuando : (anterior?.Hora_ingreso ?? null),
    Hora_salida: movimiento === 'SALIDA' ? cuando : null,
    Edo_de_asistencia: movimiento === 'ENTRADA' ? estado : estadoAnterior,
    Metodo_Verificacion: metodo,
    Retrasos: movimiento === 'ENTRADA' ? Math.max(0, retraso) : (anterior?.Retrasos ?? 0),
    Adelantos: salida ? Math.max(0, minutosDe(salida) - minutosDe(cuando)) : 0,
    ...(paso.enClase && { enClase: paso.enClase.Id_Horario_Clase }),
  };
}

export const avisarDeRegreso = (tienda: Tienda, { Id_Alumnado, Nombre_Completo }: Alumno, cuando: Date) =>
  avisarTutores(tienda, Id_Alumnado, {
    Tipo: 'ENTRADA',
    Titulo: 'Regreso al plantel',
    Mensaje: `${Nombre_Completo}: regreso al plantel a las ${hora(cuando)}.`,
  });

/**
 * Records that a student passes the school gate, and tells his guardians. Whom a class has had by then isn't late, nor is who comes
 * to his class on time, unless the one before has missed him.
 */
export function registrarAcceso(tienda: Tienda, alumno: Alumno, paso: Paso): Acceso {
  const { movimiento, momento = tienda.reloj.ahora() } = paso;
  const fecha = dia(momento);
  const acceso = conPaso(tienda, alumno, { ...paso, momento });
  const tarde = movimiento === 'ENTRADA' && acceso.Edo_de_asistencia === 'RETARDO';
  const antes = tarde && !paso.estado ? ultimaMarca(tienda, alumno, fecha, hora(momento)) : undefined;
  const yaEstaba = esPresencia(antes);
  const suMarca = paso.enClase && marcaDe(tienda, paso.enClase, fecha, alumno);
  const aTiempo = yaEstaba || (tarde && suMarca?.Estado_Asistencia === 'PRESENTE' && antes !== 'AUSENTE');
  if (aTiempo) Object.assign(acceso, { Edo_de_asistencia: 'ASISTENCIA', Retrasos: 0 });
  guardarAcceso(tienda, alumno, acceso);
  anotarSegundos(tienda, acceso, movimiento, momento);

  const Tipo = tarde && !aTiempo ? 'RETARDO' : movimiento;
  const { Id_Alumnado, Nombre_Completo } = alumno;
  const Titulo = aTiempo ? 'Registro de asistencia' : TITULOS[Tipo];
  const cuando = fecha === tienda.reloj.hoy() ? hora(momento) : `${hora(momento)} (${escribirDiaYMes(fecha)})`;
  avisarTutores(tienda, Id_Alumnado, {
    Tipo,
    Titulo,
    Mensaje: `${Nombre_Completo}: ${Titulo.toLowerCase()} a las ${cuando}.${yaEstaba ? ' Ya tenía asistencia en clase.' : ''}`,
    interno: correccionPendiente(tienda, alumno, fecha),
  });
  return acceso;
}
