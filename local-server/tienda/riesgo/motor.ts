import { setTimeout as esperar } from 'node:timers/promises';
import { suerte } from '../../azar';
import type { Ejecucion, NivelRiesgo } from '../../modelo/riesgo';
import type { Alumno, Momento } from '../../modelo/tipos';
import { diaSemana, momento, sumarDias } from '../../reloj';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';
import { ajustesDe } from './ajustes';
import { evaluarRiesgos, NIVELES, nivelDe, type Riesgo, riesgoDe } from './riesgo';

type Calculado = Pick<Riesgo, 'alumno' | 'score' | 'nivel'>;

interface Motor {
  /** The newest come first. */
  ejecuciones: Ejecucion[];
  /** Results of the runs, and of single students' calculations, by student; the oldest first. */
  calculos: { cuando: Momento; riesgos: Map<number, Calculado> }[];
}

const evaluarATodos = (tienda: Tienda) =>
  evaluarRiesgos(
    tienda,
    [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo'),
  );

const DIAS_PASADOS = 28;

/** The engine's runs so far, with one for each past week. */
const motorDe = registrosDeTema('motor de riesgo', (tienda) => {
  const motor: Motor = { ejecuciones: [], calculos: [] };
  const riesgos = evaluarATodos(tienda);
  for (let dias = DIAS_PASADOS; dias > 0; dias--) {
    const fecha = sumarDias(tienda.diaDeSiembra, -dias);
    if (diaSemana(fecha) !== 'Lunes') continue;
    const entonces = riesgos.map((riesgo) => haceDias(tienda, riesgo, dias));
    anotar(motor, entonces, { inicio: `${fecha}T06:00:00`, tipo: 'PROGRAMADA', segundos: 2, quien: 'Sistema' });
  }
  return motor;
});

/** Works out a student's risk some days ago. Whoever is at risk now has come to it little by little. */
function haceDias(tienda: Tienda, { alumno, score }: Riesgo, dias: number): Calculado {
  const menos = (dias / DIAS_PASADOS) * suerte(tienda.azar, alumno.Id_Alumnado, 30) * 0.6;
  const entonces = Math.round(score * (1 - menos) * 100) / 100;
  return { alumno, score: entonces, nivel: nivelDe(entonces) };
}

const gravedad = (buscado: NivelRiesgo) => NIVELES.findIndex(([, nivel]) => nivel === buscado);

function anotar(
  { ejecuciones, calculos }: Motor,
  riesgos: Calculado[],
  ejecucion: Pick<Ejecucion, 'inicio' | 'tipo' | 'segundos' | 'quien'>,
): Ejecucion {
  const empeoro = ({ alumno: { Id_Alumnado }, nivel }: Calculado) => {
    const antes = calculos.findLast((uno) => uno.riesgos.has(Id_Alumnado))?.riesgos.get(Id_Alumnado);
    return antes !== undefined && gravedad(nivel) > gravedad(antes.nivel);
  };
  const en = (buscado: NivelRiesgo) => riesgos.filter(({ nivel }) => nivel === buscado).length;
  const nueva = {
    ...ejecucion,
    procesados: riesgos.length,
    altos: en('ALTO'),
    criticos: en('CRITICO'),
    escaladas: riesgos.filter(empeoro).length,
  };
  ejecuciones.unshift(nueva);
  calculos.push({
    cuando: ejecucion.inicio,
    riesgos: new Map(riesgos.map((uno) => [uno.alumno.Id_Alumnado, uno])),
  });
  return nueva;
}

export const ejecucionesDe = (tienda: Tienda): Ejecucion[] => motorDe(tienda).ejecuciones;

const DURACION_S = 2;

/** Works out everybody's risk with the settings as they are saved now. */
export async function ejecutarMotor(tienda: Tienda, quien: string): Promise<Ejecucion> {
  const motor = motorDe(tienda);
  const inicio = momento(tienda.reloj.ahora());
  await esperar(DURACION_S * 1000);
  const ajustes = ajustesDe(tienda);
  ajustes.vigentes = ajustes.guardados;
  return anotar(motor, evaluarATodos(tienda), { inicio, tipo: 'MANUAL', segundos: DURACION_S, quien });
}

/** Adds the student's present risk to his history. */
export function recalcular(tienda: Tienda, alumno: Alumno): void {
  const riesgos = new Map([[alumno.Id_Alumnado, riesgoDe(tienda, alumno)]]);
  motorDe(tienda).calculos.push({ cuando: momento(tienda.reloj.ahora()), riesgos });
}

/** Lists a student's scores so far, the oldest first. */
export const historialDe = (tienda: Tienda, { Id_Alumnado }: Alumno) =>
  motorDe(tienda).calculos.flatMap(({ cuando, riesgos }) => {
    const riesgo = riesgos.get(Id_Alumnado);
    return riesgo ? [{ cuando, score: riesgo.score }] : [];
  });
