// Tells families how a student attended a class: what stands when it is over, and anew where that is corrected.
import { agrupar } from '../../../src/runtime/agrupar';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { HorarioClase } from '../../modelo/horarios';
import type { Dia } from '../../modelo/tipos';
import type { TipoDeAviso } from '../../modelo/tipos-de-aviso';
import { avisarAlumno, avisarFamilia, avisarTutores, type Contenido, loContado, retirarAvisos } from '../avisos/avisos';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { haTerminado, leerLista, marcaDe } from './asistencia';
import { sobreSuLlegada } from './avisos-del-dia';
import { contarCambios } from './corte-tolerancia';
import { idClase, partesDeId } from './id-de-clase';
import { enClase, type MarcaEnClase, REPOSO } from './marcas-en-clase';

/** By `id_clase`: the rolls that have changed since families were told of them, and when; and those of which they are to hear all. */
const listasDe = registrosDeTema('avisos de clase', () => ({
  cambios: new Map<number, number>(),
  seCuentan: new Set<number>(),
}));

/** Notes that a lesson's roll has changed, or that the families of its class are to hear of it, or not. */
export function anotarCambio(tienda: Tienda, id: number, seCuenta?: boolean): void {
  const { cambios, seCuentan } = listasDe(tienda);
  cambios.set(id, tienda.reloj.ahora().getTime());
  if (seCuenta) seCuentan.add(id);
  if (seCuenta === false) seCuentan.delete(id);
}

/** Tells families of the classes that are over and whose roll rests. The school's clock calls it. */
export function avisarDeClasesTerminadas(tienda: Tienda): void {
  const { cambios } = listasDe(tienda);
  const reposan = tienda.reloj.ahora().getTime() - REPOSO * 60_000;
  const terminadas = [...cambios].flatMap(([id, cuando]) => {
    const { de, fecha } = partesDeId(id);
    const horario = cuando <= reposan && tienda.horarioEn(de, fecha);
    if (!horario || !haTerminado(tienda, horario, fecha)) return [];
    cambios.delete(id);
    return { horario, fecha };
  });
  for (const [fecha, suyas] of agrupar(terminadas, (una) => una.fecha)) {
    contarCambios(tienda, fecha, [...new Set(suyas.flatMap(({ horario }) => tienda.alumnosEnClase(horario, fecha)))]);
    for (const { horario } of suyas) {
      contarClase(tienda, horario, fecha);
      retirarDiscrepancias(tienda, horario, fecha);
    }
  }
}

interface Texto {
  Tipo: TipoDeAviso;
  Titulo: string;
  dice: string;
}

const ASISTENCIA = { Tipo: 'ASISTENCIA_AULA', Titulo: 'Asistencia registrada' } as const;
const TEXTOS: Partial<Record<EstadoMarca, Texto>> = {
  AUSENTE: { Tipo: 'CLASE_FALTA', Titulo: 'Inasistencia a clase', dice: 'no asistió a' },
  RETARDO: { Tipo: 'CLASE_RETARDO', Titulo: 'Retardo en clase', dice: 'llegó tarde a' },
};

/** Writes a notice of a student's mark in a class. */
const redactar = (
  tienda: Tienda,
  { horario, fecha, alumno, estado }: MarcaEnClase,
  { dice, ...titular }: Texto,
): Contenido => ({
  ...titular,
  Mensaje: `${alumno.Nombre_Completo} ${dice} ${enClase(tienda, horario, fecha)}.`,
  Origen_Rol: 'PROFESOR',
  interno: { clase: { id: idClase(horario.Id_Horario_Clase, fecha), estado } },
});

/** Compares what students and guardians know of a class with what holds, and tells them the difference. */
function contarClase(tienda: Tienda, horario: HorarioClase, fecha: Dia): void {
  const id = idClase(horario.Id_Horario_Clase, fecha);
  const seCuentaTodo = listasDe(tienda).seCuentan.has(id);
  for (const [portal, avisar] of [
    ['alumno', avisarAlumno],
    ['tutor', avisarTutores],
  ] as const) {
    const sabido = loContado(tienda, portal, fecha, ({ clase }) => (clase?.id === id ? clase.estado : undefined));
    for (const alumno of tienda.alumnosEnClase(horario, fecha)) {
      const marca = marcaDe(tienda, horario, fecha, alumno);
      const estado = (marca?.enAula ?? marca)?.Estado_Asistencia; // on a pass he still has the mark from the room
      const sabe = sabido.get(alumno.Id_Alumnado);
      if (!estado || estado === sabe || !(sabe || seCuentaTodo || marca?.seCuenta)) continue;
      const siVino = { ...ASISTENCIA, dice: sabe === 'RETARDO' ? 'llegó a tiempo a' : 'sí asistió a' };
      const texto = sabe && estado === 'PRESENTE' ? siVino : TEXTOS[estado];
      if (!texto) continue;
      const aviso = redactar(tienda, { horario, fecha, alumno, estado }, texto);
      avisar(tienda, alumno.Id_Alumnado, sabe ? { ...aviso, Titulo: 'Asistencia corregida' } : aviso);
    }
  }
}

/** Takes back what the head of teachers read of who was at school and not in class, where the roll has him there after all. */
function retirarDiscrepancias(tienda: Tienda, horario: HorarioClase, fecha: Dia): void {
  const [id, leer] = [idClase(horario.Id_Horario_Clase, fecha), leerLista(tienda, horario, fecha)];
  const faltan = tienda.alumnosEnClase(horario, fecha).filter((alumno) => leer(alumno) === 'AUSENTE');
  retirarAvisos(
    tienda,
    ({ Tipo, interno, Id_Alumnado }) =>
      Tipo === 'DISCREPANCIA_AULA' &&
      interno?.clase?.id === id &&
      !faltan.some((alumno) => alumno.Id_Alumnado === Id_Alumnado),
  );
}

/** Tells the family at once of a student who was recognised in the room. He is at school, too. */
export function avisarDeReconocido(tienda: Tienda, marca: MarcaEnClase): void {
  const { horario, fecha, alumno, estado } = marca;
  const texto = { ...ASISTENCIA, dice: haTerminado(tienda, horario, fecha) ? 'asistió a' : 'está en' };
  const { interno, ...aviso } = redactar(tienda, marca, TEXTOS[estado] ?? texto);
  const enPlantel = sobreSuLlegada(tienda, alumno, fecha);
  avisarFamilia(tienda, alumno.Id_Alumnado, { ...aviso, interno: { ...interno, ...enPlantel } });
}
