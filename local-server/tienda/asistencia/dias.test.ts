// Lives a class's days at random, and compares what school and families know with where each child was. With `DIAS=200` it lives many.
import { expect, test } from 'vitest';
import { Azar } from '../../azar';
import type { Alumno, Clase } from '../../modelo/tipos';
import { horaDe, minutosDe } from '../../reloj';
import { abrirPrueba } from '../../servidor-de-prueba';
import { registrarAcceso } from './accesos';
import { loQueSaben } from './avisos-del-dia';
import { captura } from './capturas';
import { abrirPorCaptura, copiarLista, pasarLista } from './clases';
import { cortarTolerancia } from './corte-tolerancia';
import { jornadaDe } from './jornada';
import { registrarEnClase } from './registros';

const { DIAS = '10', SEMILLA = '1' } = process.env;
const HOY = '2026-10-13';

async function vivir(semilla: number) {
  const azar = new Azar(`día ${semilla}`);
  const { reloj, escuelas, como } = await abrirPrueba();
  const { tienda, cuenta } = como('alumno', 'alumno');
  tienda.empezoVacia = true;
  const clase = cuenta.persona as Alumno & Clase;
  const lecciones = tienda.semanaDe(clase).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  const entrada = minutosDe(tienda.plantelPrevisto(clase, HOY)?.Hra_Entrada ?? '');
  const ocurre = (chance: number) => azar.numero() < chance;
  const conFamilia = tienda.alumnosDe(clase).filter(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado).length);
  const grupo = conFamilia.map((alumno) => ({
    alumno,
    vino: !ocurre(0.08),
    conCredencial: !ocurre(0.08),
    conTelefono: !ocurre(0.1),
  }));
  const vinieron = grupo.filter(({ vino }) => vino);
  const hechos: [minuto: number, hacer: () => unknown][] = [];

  const hayPuerta = ocurre(0.7);
  for (const { alumno, conCredencial } of hayPuerta ? vinieron : [])
    if (conCredencial)
      hechos.push([
        entrada - azar.entero(1, 20),
        () => registrarAcceso(tienda, alumno, { movimiento: 'ENTRADA', metodo: 'QR' }),
      ]);
  hechos.push([entrada + azar.entero(11, 30), () => cortarTolerancia(tienda, tienda.alumnosDe(clase), false)]);

  for (const [lugar, leccion] of lecciones.entries()) {
    const inicio = minutosDe(leccion.Hora_Inicio);
    /** Takes the roll by hand; without a signal the school hears of it hours later. */
    const pasar = (minuto: number, cuales: typeof grupo) => {
      const hecha = new Date(`${HOY}T${horaDe(minuto)}`).getTime();
      hechos.push([
        minuto + (ocurre(0.3) ? azar.entero(60, 240) : 0),
        () => {
          abrirPorCaptura(tienda, leccion, HOY, hecha);
          const marcas = cuales.map(({ alumno, vino }) => ({ alumno, estado: vino ? 'PRESENTE' : 'AUSENTE' }) as const);
          pasarLista(
            tienda,
            leccion,
            HOY,
            marcas.map((una) => ({ ...una, ...captura(tienda, hecha) })),
          );
        },
      ]);
    };
    const modo = azar.uno(['a mano', 'código', 'copia']);
    const anterior = modo === 'copia' && lecciones[lugar - 1];
    if (anterior) {
      hechos.push([inicio + 5, () => abrirPorCaptura(tienda, leccion, HOY, reloj.ahora().getTime())]);
      hechos.push([inicio + 5, () => copiarLista(tienda, leccion, HOY, anterior, reloj.ahora().getTime())]);
    } else if (modo === 'código') {
      const proyecta = inicio + (ocurre(0.25) ? azar.entero(12, 17) : 2); // it may be on the teacher's screen long before
      hechos.push([inicio + 1, () => abrirPorCaptura(tienda, leccion, HOY, reloj.ahora().getTime())]);
      for (const { alumno, conTelefono } of vinieron)
        if (conTelefono)
          hechos.push([proyecta + azar.entero(0, 3), () => registrarEnClase(tienda, alumno, leccion, reloj.ahora())]);
      pasar(
        proyecta + 6,
        grupo.filter(({ vino, conTelefono }) => !vino || !conTelefono),
      );
    } else pasar(inicio + 5, ocurre(0.3) ? vinieron : grupo); // many leave who isn't there without a mark
  }

  for (let minuto = entrada - 30; minuto < 24 * 60; minuto++) {
    reloj.poner(`${HOY}T${horaDe(minuto)}:30`);
    for (const [cuando, hacer] of hechos) if (cuando === minuto) hacer();
    if (minuto % 3 === 0) escuelas.ponerAlDia();
  }
  const sabido = loQueSaben(tienda, HOY);
  return grupo.map(({ alumno, vino }) => ({
    dia: `${semilla}${hayPuerta ? ' with a gate' : ''}`,
    vino,
    seSabe: jornadaDe(tienda, alumno, HOY)?.estado,
    familiaLoCreeAusente: sabido.get(alumno.Id_Alumnado) === 'FALTA',
    retardos: tienda.avisos.filter((uno) => uno.Id_Alumnado === alumno.Id_Alumnado && uno.Tipo.endsWith('RETARDO'))
      .length,
  }));
}

test('whatever comes late, nobody who was there on time is told to be late or stays missing, and who was absent all day is', async () => {
  for (let dia = 0; dia < Number(DIAS); dia++)
    for (const { vino, ...alumno } of await vivir(Number(SEMILLA) + dia))
      expect(alumno).toMatchObject(
        vino
          ? { seSabe: 'ASISTENCIA', familiaLoCreeAusente: false, retardos: 0 }
          : { seSabe: 'FALTA', familiaLoCreeAusente: true },
      );
}, 600_000);
