// What happened on a student's day at school is written down once. How the day stands follows from it.
import type { Acceso, Hecho } from '../../modelo/asistencia';
import type { Alumno, Dia } from '../../modelo/tipos';
import { retirarDeOficinas } from '../avisos/avisos';
import type { Tienda } from '../tienda';
import { anunciarAcceso } from './anuncios';
import { accesoPasado, diaSinPasos } from './pasado-simulado';

const loDiceLaOficina = (hecho?: Hecho): boolean => hecho?.tipo === 'ASISTENCIA' || hecho?.tipo === 'FALTA';

/** A class's code tells that a student is there, and nothing of gate or office. */
const ultimaDe = (hechos: Hecho[]): Hecho | undefined => hechos.findLast(({ tipo }) => tipo !== 'CLASE');

/** Lists what counts of a day: of the office only its last word. Deleting takes that back, or else all that was known before. */
function hechosDe({ hechos }: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): Hecho[] {
  let quedan: Hecho[] = [];
  for (const hecho of hechos.get(fecha)?.get(Id_Alumnado) ?? []) {
    const [anterior, borra] = [ultimaDe(quedan), hecho.tipo === 'BORRADO'];
    const laCorrige = loDiceLaOficina(anterior) && (borra || loDiceLaOficina(hecho));
    if (laCorrige) quedan = quedan.filter((uno) => uno !== anterior);
    if (!laCorrige || !borra) quedan.push(hecho);
  }
  return quedan;
}

/** Gives what gate or office said last of a student's day. */
export const ultimaPalabra = (tienda: Tienda, alumno: Alumno, fecha: Dia): Hecho | undefined =>
  ultimaDe(hechosDe(tienda, alumno, fecha));

/** Tells whether the office had a student as missing before it put him down as there. */
export const loTeniaPorAusente = ({ hechos }: Tienda, { Id_Alumnado }: Alumno, fecha: Dia): boolean =>
  ultimaDe(hechos.get(fecha)?.get(Id_Alumnado)?.slice(0, -1) ?? [])?.tipo === 'FALTA';

/** Tells whether the gate, or the office, has seen a student come. */
export const pasoPorLaPuerta = (acceso: Acceso | null): boolean =>
  Boolean(acceso?.Hora_ingreso) && acceso?.llegada !== 'CLASE';

/** Writes down what happened to a student. Open pages hear of it, and nobody looks for him any more once he is there. */
export function anotarHecho(tienda: Tienda, alumno: Alumno, hecho: Hecho): void {
  const fecha = hecho.momento.slice(0, 10);
  const deEseDia = tienda.hechos.get(fecha) ?? new Map<number, Hecho[]>();
  tienda.hechos.set(fecha, deEseDia);
  deEseDia.set(alumno.Id_Alumnado, [...(deEseDia.get(alumno.Id_Alumnado) ?? []), hecho]);
  if (hecho.tipo !== 'FALTA' && hecho.tipo !== 'BORRADO') retirarDeOficinas(tienda, alumno, fecha);
  anunciarAcceso(tienda, alumno);
}

/** Gives a student's day after one more fact. `nuevo` is a day of which nothing is known. */
function despuesDe(antes: Acceso | null, hecho: Hecho, nuevo: Acceso): Acceso | null {
  const { tipo, metodo: Metodo_Verificacion, minutos } = hecho;
  const cuando = hecho.momento.slice(11, 16);
  if (tipo === 'BORRADO') return null;
  if (tipo === 'FALTA') return { ...nuevo, Edo_de_asistencia: 'FALTA' };
  const dia = antes && antes.Edo_de_asistencia !== 'FALTA' ? antes : { ...nuevo, Metodo_Verificacion };
  if (tipo === 'SALIDA') return { ...dia, Hora_salida: cuando, Adelantos: minutos }; // he was there, though nobody saw him come
  const Edo_de_asistencia = tipo === 'RETARDO' ? tipo : 'ASISTENCIA';
  const llega: Acceso = {
    ...nuevo,
    Metodo_Verificacion,
    Edo_de_asistencia,
    Hora_ingreso: cuando,
    Retrasos: minutos,
    llegada: tipo,
  };
  if (tipo === 'ASISTENCIA')
    return pasoPorLaPuerta(dia)
      ? { ...dia, Metodo_Verificacion, Edo_de_asistencia, Retrasos: 0 }
      : { ...llega, Hora_salida: dia.Hora_salida };
  if (!dia.Hora_ingreso) return llega;
  return tipo === 'CLASE' ? dia : { ...dia, Hora_salida: null, Adelantos: 0, llegada: tipo };
}

/** Gives a student's day as gate and office know it. What nobody wrote down follows from the school's past. */
export function segunLosHechos(tienda: Tienda, alumno: Alumno, fecha: Dia): Acceso | null {
  const nuevo = diaSinPasos(alumno, fecha);
  return hechosDe(tienda, alumno, fecha).reduce<Acceso | null>(
    (dia, hecho) => despuesDe(dia, hecho, nuevo),
    accesoPasado(tienda, alumno, fecha),
  );
}
