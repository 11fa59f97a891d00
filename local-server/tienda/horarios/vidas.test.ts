// Lives a class's timetable at random, in this school year or into the next. `DIAS=200 npx vitest run horarios/vidas` lives many.
import { expect, test } from 'vitest';
import { Azar } from '../../azar';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { hora, semanaDesde, sumarDias } from '../../reloj';
import { abrirPrueba, type Metodo } from '../../servidor-de-prueba';
import { mismaClase } from '../tienda';

const { DIAS = '3', SEMILLA = '1' } = process.env;
const PASOS = 40;
const TERCERO_A = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' };
const NUEVO = 'C-NUEVO';

/**
 * Opens a school whose class has gaps in its week. In half of the lives the office has taken it over into the next
 * year.
 */
async function abrirVida(azar: Azar) {
  const servidor = await abrirPrueba('2027-04-20T10:20:00');
  const { tienda } = servidor.como('control', 'personal');
  const pedir = (metodo: Metodo, direccion: string, cuerpo?: object) =>
    servidor.como('control', 'personal').pedir(metodo, direccion, cuerpo);
  const asignaciones = () =>
    [...tienda.asignaciones.values()].filter(
      (una) => una.Activo && mismaClase(una, TERCERO_A) && !tienda.haTerminado(una),
    );
  const lecciones = () =>
    [...tienda.horariosClase.values()].filter((una) => mismaClase(tienda.asignacionDe(una), TERCERO_A));
  const dar = (una: Asignacion, id_profesor: string, periodo_escolar = una.Periodo_Escolar) =>
    pedir('PUT', `/api/asignaciones/${una.Id_Asignacion}`, {
      id_profesor,
      id_materia: una.Id_Materia,
      id_turno: 'MAT',
      id_grupos: ['A'],
      periodo_escolar,
      horas_semana: 5,
    });
  const abrir = (una: HorarioClase) => {
    const { CURP = '' } = tienda.profesores.get(tienda.asignacionDe(una).Id_Profesor) ?? {};
    const activar = { idHorarioClase: una.Id_Horario_Clase };
    return servidor.como(CURP, 'profesor').pedir('POST', '/api/profesor-clases/activar', activar);
  };

  for (const una of lecciones()) if (azar.numero() < 0.4) tienda.horariosClase.delete(una.Id_Horario_Clase);
  if (azar.numero() < 0.5) {
    const [deAntes, viejo] = [asignaciones(), tienda.ciclos.at(-1) ?? expect.fail()];
    tienda.ciclos.push({ ...viejo, Id_Ciclo: NUEVO, Fecha_Inicio: '2027-08-23', Fecha_Fin: '2028-07-14' });
    servidor.reloj.poner(azar.uno(['2027-06-29T10:10:00', '2027-08-10T16:00:00', '2027-08-24T10:10:00']));
    for (const una of deAntes) await dar(una, una.Id_Profesor, NUEVO);
    if (servidor.reloj.hoy() < '2027-08-23') servidor.reloj.poner('2027-08-24T07:10:00');
  }
  return { reloj: servidor.reloj, tienda, pedir, asignaciones, lecciones, dar, abrir };
}

async function vivir(semilla: number) {
  const azar = new Azar(`vida ${semilla}`);
  const { reloj, tienda, pedir, asignaciones, lecciones, dar, abrir } = await abrirVida(azar);
  /** Lists the class's lessons of a day by hour and subject. */
  const delDia = (fecha: string, cuales = (_: HorarioClase) => true) =>
    lecciones()
      .filter((una) => tienda.estabaEnHorario(una, fecha) && cuales(una))
      .map((una) => `${fecha} ${una.Hora_Inicio} ${tienda.asignacionDe(una).Id_Materia}`)
      .sort();
  const conDocente = (fecha: string) => [
    ...delDia(fecha),
    ...asignaciones().map((una) => `${una.Id_Materia} ${tienda.docenteEn(una, fecha)}`),
  ];
  const pasado = new Map<string, string[]>();
  const pasos = [`vida ${semilla}`];

  /** Does something, and tells how many lessons of the week go by it and how many come. */
  async function actuar(): Promise<[van: number, vienen: number]> {
    const una = azar.uno(lecciones().filter(tienda.seDa));
    const carga = azar.uno(asignaciones());
    const [Hora_Inicio, Hora_Fin] = azar.uno(['07:00 07:50', '08:40 09:30', '10:20 11:10', '12:00 12:50']).split(' ');
    const lugar = { Dia_Semana: azar.uno(['Lunes', 'Martes', 'Miércoles']), Hora_Inicio, Hora_Fin };
    const direccion = `/api/horarios-clases/${una?.Id_Horario_Clase}`;
    const hacer: Record<string, () => Promise<[{ success?: boolean }, number, number]>> = {
      agregar: async () => [
        await pedir('POST', '/api/horarios-clases', { ...carga, ...lugar, Dias: [lugar.Dia_Semana] }),
        0,
        1,
      ],
      mover: async () => [await pedir('PUT', direccion, { ...una, ...lugar }), 1, 1],
      cambiar: async () => [await pedir('PUT', direccion, { ...una, Id_Asignacion: carga.Id_Asignacion }), 1, 1],
      quitar: async () => [await pedir('DELETE', direccion), 1, 0],
      dar: async () => [await dar(carga, azar.uno(asignaciones()).Id_Profesor), 0, 0],
      abrir: async () => [una && tienda.estabaEnHorario(una, reloj.hoy()) ? await abrir(una) : {}, 0, 0],
    };
    const que = azar.uno(Object.keys(hacer));
    const [{ success }, van, vienen] = (await hacer[que]?.()) ?? expect.fail();
    pasos.push(
      `${reloj.hoy()} ${hora(reloj.ahora())} ${que} ${JSON.stringify({ una, carga: carga.Id_Materia, lugar, success })}`,
    );
    return success ? [van, vienen] : [0, 0];
  }

  for (let paso = 0; paso < PASOS; paso++) {
    const hoy = reloj.hoy();
    const semana = () => semanaDesde(sumarDias(hoy, 7)).flatMap((fecha) => delDia(fecha));
    const yaDadas = delDia(hoy, (una) => una.Hora_Inicio <= hora(reloj.ahora()) && !tienda.estrena(una, hoy));
    const antes = semana();
    const [van, vienen] = await actuar();
    const ahora = semana();
    const [perdidas, nuevas] = [
      antes.filter((una) => !ahora.includes(una)),
      ahora.filter((una) => !antes.includes(una)),
    ];
    const contexto = pasos.slice(-12).join('\n');
    expect(ahora.length - antes.length, contexto).toBe(vienen - van);
    expect([perdidas.length <= van, nuevas.length <= vienen], contexto).toEqual([true, true]);
    for (const dias of [delDia(hoy), ahora])
      expect(new Set(dias.map((una) => una.slice(0, 16))).size, contexto).toBe(dias.length);
    expect(delDia(hoy), contexto).toEqual(expect.arrayContaining(yaDadas));
    for (const [fecha, fue] of pasado) expect(conDocente(fecha), contexto).toEqual(fue);
    pasado.set(hoy, conDocente(hoy));
    reloj.avanzar(azar.uno([0, 0, 0.5, 1, 2, 5, 24, 72]) * 3_600_000);
    if (reloj.hoy() === hoy) pasado.delete(hoy);
  }
}

test('a change of the timetable touches what it names: nothing else, nothing that has begun, and no past day', async () => {
  for (let vida = 0; vida < Number(DIAS); vida++) await vivir(Number(SEMILLA) + vida);
}, 3_600_000);
