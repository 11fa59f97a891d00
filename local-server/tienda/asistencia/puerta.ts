// The events at the school gate, to the second: who came, who left, who was stopped, and who never came.
import { suerte } from '../../azar';
import type { Acceso } from '../../modelo/asistencia';
import type { Alumno, Dia, Hora, Momento } from '../../modelo/tipos';
import { horaDe, minutosDe, momento } from '../../reloj';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { horaDeFalta, type JornadaConRegistro, leerJornadas } from './jornada';
import { accesoPasado } from './pasado-simulado';

const negadosEn = registrosDeTema('puerta', (): { Id_Alumnado: number; momento: Momento; motivo: string }[] => []);

/** Notes that the gate let a student neither in nor out, and tells the staff's open pages. */
export function negarPaso(tienda: Tienda, { Id_Alumnado }: Alumno, motivo: string): void {
  negadosEn(tienda).push({ Id_Alumnado, momento: momento(tienda.reloj.ahora()), motivo });
  tienda.eventos.enviar('refresh_dashboard', {}, { escuela: tienda.escuela.id });
}

export type TipoDePaso =
  | 'ENTRADA'
  | 'RETARDO'
  | 'SALIDA'
  | 'SALIDA_ANTICIPADA'
  | 'ACCESO_DENEGADO'
  | 'FALTA'
  /** Missed by the gate, and recorded by his teacher. */
  | 'REGISTRO_DOCENTE';

export interface Paso {
  alumno: Alumno;
  tipo: TipoDePaso;
  /** `HH:MM:SS` */
  hora: string;
  detalle: string;
}

const METODOS: Record<Acceso['Metodo_Verificacion'], string> = {
  HUELLA: 'Con huella',
  QR: 'Con código QR',
  BLE: 'Con su teléfono',
  NFC: 'Con tarjeta',
  BARRA: 'Con credencial',
  MANUAL: 'Registro manual',
  DOCENTE: 'Registrado por su docente',
};

/** Adds the seconds to the hour of a passage. Where nobody noted them, they follow from the seed. */
function enSegundos(tienda: Tienda, { Id_Alumnado, Fech_Asis, Id_Asistencia }: Acceso, hora: Hora): string {
  const hechos = tienda.hechos.get(Fech_Asis)?.get(Id_Alumnado) ?? [];
  const hecho = hechos.find(({ momento }) => momento.startsWith(`${Fech_Asis}T${hora}`));
  const segundos = () => Math.floor(suerte(tienda.azar, Id_Asistencia, hora) * 60);
  return hecho?.momento.slice(11) ?? `${hora}:${String(segundos()).padStart(2, '0')}`;
}

const tipoDeEntrada = ({ Edo_de_asistencia, Metodo_Verificacion }: Acceso): TipoDePaso => {
  if (Edo_de_asistencia === 'RETARDO') return 'RETARDO';
  return Metodo_Verificacion === 'DOCENTE' ? 'REGISTRO_DOCENTE' : 'ENTRADA';
};

function pasosDeAcceso(tienda: Tienda, alumno: Alumno, acceso: Acceso): Paso[] {
  const { Hora_ingreso, Hora_salida, Retrasos, Adelantos } = acceso;
  const pasos: Paso[] = [];
  if (Hora_ingreso) {
    const tipo = tipoDeEntrada(acceso);
    const detalle = tipo === 'RETARDO' ? `Llegó con ${Retrasos} min de retraso` : METODOS[acceso.Metodo_Verificacion];
    pasos.push({ alumno, tipo, hora: enSegundos(tienda, acceso, Hora_ingreso), detalle });
  }
  if (Hora_salida)
    pasos.push({
      alumno,
      tipo: Adelantos ? 'SALIDA_ANTICIPADA' : 'SALIDA',
      hora: enSegundos(tienda, acceso, Hora_salida),
      detalle: Adelantos ? `Su horario termina a las ${horaDe(minutosDe(Hora_salida) + Adelantos)}` : '',
    });
  return pasos;
}

const SEGUNDO_INTENTO = 0.08;

/** Gives the failed tries of codes that were only read at the second one. */
function intentosFallidos(tienda: Tienda, alumno: Alumno, fecha: Dia): Paso[] {
  const acceso = accesoPasado(tienda, alumno, fecha);
  if (acceso?.Metodo_Verificacion !== 'QR' || !acceso.Hora_ingreso) return [];
  if (suerte(tienda.azar, acceso.Id_Asistencia, 'intento') > SEGUNDO_INTENTO) return [];
  const antes = horaDe(minutosDe(acceso.Hora_ingreso) - 1);
  const hora = enSegundos(tienda, acceso, antes);
  return [{ alumno, tipo: 'ACCESO_DENEGADO', hora, detalle: 'Código QR no reconocido o expirado.' }];
}

/** Lists one student's events at the gate. Who never came is missed from the end of his tolerance on. */
function pasosDeAlumno(tienda: Tienda, alumno: Alumno, fecha: Dia, jornada?: JornadaConRegistro): Paso[] {
  const { estado, acceso } = jornada ?? {};
  const plantel = tienda.plantelDelDia(alumno, fecha);
  const pasos = intentosFallidos(tienda, alumno, fecha);
  if (acceso) pasos.push(...pasosDeAcceso(tienda, alumno, acceso));
  if (estado === 'FALTA' && plantel) {
    pasos.push({ alumno, tipo: 'FALTA', hora: `${horaDeFalta(plantel)}:00`, detalle: 'Sin registro de entrada' });
  }
  return pasos;
}

/** Lists all that has happened at the gate on a day with these students, the newest first. */
export function pasosDelDia(tienda: Tienda, alumnos: Alumno[], fecha: Dia): Paso[] {
  const ahora = momento(tienda.reloj.ahora());
  const negados = negadosEn(tienda).flatMap(({ Id_Alumnado, momento, motivo }): Paso[] => {
    const alumno = alumnos.find((uno) => uno.Id_Alumnado === Id_Alumnado);
    if (!alumno || !momento.startsWith(fecha)) return [];
    return [{ alumno, tipo: 'ACCESO_DENEGADO', hora: momento.slice(11), detalle: motivo }];
  });
  const leer = leerJornadas(tienda, fecha);
  return [...negados, ...alumnos.flatMap((alumno) => pasosDeAlumno(tienda, alumno, fecha, leer(alumno)))]
    .filter(({ hora }) => `${fecha}T${hora}` <= ahora)
    .sort((uno, otro) => otro.hora.localeCompare(uno.hora));
}
