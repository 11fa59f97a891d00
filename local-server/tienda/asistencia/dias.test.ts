// Lives a class's days at random: at the gate, in class and in the office people do what they do by the school's addresses. In the evening
// everybody has to read where each student was. `DIAS=200` lives many days, `SEMILLA=41` others.
import { expect, test } from 'vitest';
import { Azar } from '../../azar';
import type { Alumno, Clase, Portal } from '../../modelo/tipos';
import { horaDe, minutosDe } from '../../reloj';
import { abrirPrueba, quitarJornadas } from '../../servidor-de-prueba';
import { leerLista } from './asistencia';
import { loQueSaben } from './avisos-del-dia';
import { jornadaDe } from './jornada';
import { esPresencia } from './marcas-en-clase';

/**
 * Both are strings, which the test turns into numbers before it adds them: by default it lives
 * days 11 to 20.
 */
const { DIAS = '10', SEMILLA = '11' } = process.env;
const HOY = '2026-10-13';

/** Draws a day: its lessons, and who is there for which. On some there is no water, and school is called off in the middle of a lesson. */
async function abrirDia(semilla: number) {
  const azar = new Azar(`día ${semilla}`);
  // Takes a number from the day's one generator at each call, so another draw put in between
  // changes what follows for the same seed.
  const ocurre = (parte: number) => azar.numero() < parte;
  const { reloj, escuelas, como } = await abrirPrueba();
  const { tienda, cuenta } = como('alumno', 'alumno');
  const clase = cuenta.persona as Alumno & Clase;
  tienda.empezoVacia = true; // else the demo makes up what nobody does here
  tienda.telefonos.length = 0;
  if (ocurre(0.2)) quitarJornadas(tienda);

  const delDia = tienda.semanaDe(clase).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  const sinAgua = ocurre(0.4);
  // Where school is called off only the first lessons stay; `undefined` keeps them all.
  const lecciones = delDia.slice(0, sinAgua ? azar.entero(2, delDia.length) : undefined).map((horario) => ({
    horario,
    id: horario.Id_Horario_Clase,
    inicio: minutosDe(horario.Hora_Inicio),
    docente: tienda.profesores.get(tienda.asignacionDe(horario).Id_Profesor)?.CURP ?? '',
  }));
  // The test asks what families believe, so only students with a guardian are followed.
  const conFamilia = tienda.alumnosDe(clase).filter(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado).length);
  // With six lessons, `primera` 6 is a lesson that doesn't exist, so `estuvo` is false for 0 to 5.
  // The others begin with 0 or, rarely, with 1.
  const grupo = conFamilia.map((alumno) => ({
    alumno,
    /** The lesson to which he comes first. Who is absent all day comes to none. */
    primera: ocurre(0.08) ? lecciones.length : Number(ocurre(0.08)),
    salta: !sinAgua && ocurre(0.05) ? azar.entero(1, 4) : undefined,
    conCredencial: !ocurre(0.08),
    conTelefono: !ocurre(0.1),
  }));

  const plan: { minuto: number; hacer: () => unknown }[] = [];
  return {
    ...{ azar, ocurre, tienda, lecciones, grupo, sinAgua },
    entrada: lecciones[0]?.inicio ?? expect.fail(),
    salida: (lecciones.at(-1)?.inicio ?? expect.fail()) + (sinAgua ? azar.entero(6, 12) : 50),
    // Only plans: nothing happens before `vivir`, and within a minute the order is that of
    // planning.
    en: (minuto: number, hacer: () => unknown) => plan.push({ minuto, hacer }),
    async pedir(usuario: string, portal: Portal, direccion: string, cuerpo: object, respuesta: object = {}) {
      const dada = await como(usuario, portal).pedir('POST', `/api/${direccion}`, cuerpo);
      expect(dada, `day ${semilla}, ${reloj.ahora()}, ${direccion}`).toMatchObject({ success: true, ...respuesta });
      return dada;
    },
    async vivir() {
      // What is planned before 08:00 or from 19:00 on would never be done. A lesson at 13:40 whose
      // marks wait 240 minutes for the network still fits, at 17:40.
      for (let minuto = 8 * 60; minuto < 19 * 60; minuto++) {
        reloj.poner(`${HOY}T${horaDe(minuto)}:30`);
        if (minuto % 3 === 0) escuelas.ponerAlDia();
        for (const uno of plan) if (uno.minuto === minuto) await uno.hacer();
      }
    },
  };
}

type DiaAlAzar = Awaited<ReturnType<typeof abrirDia>>;
type Uno = DiaAlAzar['grupo'][number];

/**
 * With `primera` 1 and `salta` 3 he is in lessons 1 and 2, and again from 4 on.
 */
const estuvo = ({ primera, salta }: Uno, lugar: number) => primera <= lugar && salta !== lugar;

function pasarPorLaPuerta({ azar, lecciones, grupo, salida, en, pedir }: DiaAlAzar) {
  for (const { alumno, primera, conCredencial } of grupo) {
    // Both passes send the same request; the expected `movimiento` checks that the school tells
    // coming from going by itself.
    const pasar = (movimiento: string) => () =>
      pedir('admin', 'personal', 'qr/validar-credencial-alumno', { qrData: alumno.Nro_de_Control }, { movimiento });
    const { inicio } = lecciones[primera] ?? {};
    if (!inicio || !conCredencial) continue;
    en(inicio - azar.entero(1, 9), pasar('ENTRADA'));
    en(salida + azar.entero(1, 8), pasar('SALIDA'));
  }
}

/** Has a teacher take a lesson's roll: in one of many ways, and right in the end. */
function darClase({ azar, tienda, lecciones, grupo, en, pedir }: DiaAlAzar, lugar: number) {
  const { horario, id, inicio, docente } = lecciones[lugar] ?? expect.fail();
  const ensenar = (direccion: string, cuerpo: object) => pedir(docente, 'profesor', direccion, cuerpo);
  const segunVino = (uno: Uno) => (estuvo(uno, lugar) ? 'PRESENTE' : 'AUSENTE');
  function marcar(cuales: Uno[], estadoDe: (uno: Uno) => string, ademas = {}) {
    const asistencias = cuales.map((uno) => ({ id_alumnado: uno.alumno.Id_Alumnado, estado: estadoDe(uno) }));
    const lista = { id_horario_clase: id, asistencias, ...ademas };
    return cuales.length && ensenar('profesor-asistencia/registrar-masivo', lista);
  }
  /** Marks who stands in the roll wrongly, or not at all. */
  function revisar() {
    const leer = leerLista(tienda, horario, HOY);
    // Late counts as present here. Who has no mark gives undefined, which differs from both
    // states, so he is marked too.
    const dice = ({ alumno }: Uno) => leer(alumno)?.replace('RETARDO', 'PRESENTE');
    const mal = grupo.filter((uno) => dice(uno) !== segunVino(uno));
    return marcar(mal, segunVino);
  }
  async function leerCodigo({ CURP, Id_Alumnado }: Alumno) {
    const { qrData } = await ensenar('qr/generar', { puntoAcceso: 'ENTRADA_CLASE', idClase: id });
    const lectura = { qrData, tipoMovimiento: 'ENTRADA', deviceId: `DEV_${Id_Alumnado}` };
    await pedir(CURP, 'alumno', 'asistencia-movil/check-in-web', lectura);
  }

  const anterior = lecciones[lugar - 1];
  // Who teaches the class twice running copies his roll. For the others `código` stands twice in
  // the list, to come up more often.
  const modo =
    anterior?.docente === docente ? 'copia' : azar.uno(['a mano', 'de prisa', 'sin red', 'código', 'código']);
  if (modo === 'sin red') {
    // The marks carry minute 5 of the lesson, but the sending time is read only when they go out,
    // 60 to 240 minutes after its beginning. They are right already, so neither an opening nor
    // `revisar` is planned.
    const espera = { es_captura_offline: true, timestamp_captura: Date.parse(`${HOY}T${horaDe(inicio + 5)}`) };
    const enviar = () => marcar(grupo, segunVino, { ...espera, timestamp_envio: tienda.reloj.ahora().getTime() });
    return en(inicio + azar.entero(60, 240), enviar);
  }
  en(inicio + 1, () => ensenar('profesor-clases/activar', { idHorarioClase: id }));
  // Copies the earlier roll as it stands then. If that lesson began 50 minutes before, this is its
  // minute 53, when a hurried roll is still wrong; `revisar` corrects the copy two minutes later.
  if (modo === 'copia') {
    const clases = { id_horario_clase_actual: id, id_horario_clase_origen: anterior?.id };
    en(inicio + 3, () => ensenar('profesor-asistencia/sincronizar-clase-anterior', clases));
  }
  if (modo === 'código')
    for (const uno of grupo)
      if (uno.conTelefono && estuvo(uno, lugar)) en(inicio + azar.entero(2, 4), () => leerCodigo(uno.alumno));
  if (modo === 'de prisa') en(inicio + 4, () => marcar(grupo, () => 'PRESENTE'));
  // A hurried roll stays wrong until minute 56 or later. The others are put right at minute 5,
  // after the codes are read and before school can be called off at minute 6.
  en(inicio + (modo === 'de prisa' ? azar.entero(56, 100) : 5), revisar);
}

/** Has the office look for the missing: it may put down whom nobody has seen before the first rolls. Or else it calls the day off. */
function atenderOficina({ azar, ocurre, tienda, grupo, sinAgua, entrada, salida, en, pedir }: DiaAlAzar) {
  const hacer = (direccion: string, cuerpo = {}) => pedir('admin', 'personal', direccion, cuerpo);
  en(entrada + azar.entero(11, 30), () => hacer('caja-notificaciones/ejecutar-corte-tolerancia'));
  const suspension = { Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo, Titulo: 'Sin agua', Tipo_Evento: 'SUSPENSION' };
  // The passes out at the gate begin a minute after this, so they come once the day is called off.
  if (sinAgua) en(salida, () => hacer('calendario-escolar/eventos', { ...suspension, Fecha_Inicio: HOY }));
  else if (ocurre(0.5))
    en(entrada + 9, async () => {
      // Comes one minute before tolerance ends. Somebody in class whose roll still waits for the
      // network may get a FALTA here, which his later marks have to outweigh.
      const faltan = grupo.filter(({ alumno }) => jornadaDe(tienda, alumno, HOY)?.estado !== 'ASISTENCIA');
      for (const { alumno } of faltan)
        await hacer('asistencia-plantel/marcar-falta', { idAlumno: alumno.Id_Alumnado, fecha: HOY });
    });
}

test('everybody gets in and out, and in the evening school and families know who was there, and in which classes', async () => {
  for (let semilla = Number(SEMILLA); semilla < Number(SEMILLA) + Number(DIAS); semilla++) {
    const dia = await abrirDia(semilla);
    const { tienda, lecciones, grupo, sinAgua } = dia;
    if (dia.ocurre(0.7)) pasarPorLaPuerta(dia);
    for (const lugar of lecciones.keys()) darClase(dia, lugar);
    atenderOficina(dia);
    await dia.vivir();

    const sabido = loQueSaben(tienda, HOY);
    for (const uno of grupo) {
      const { alumno, primera } = uno;
      const suyos = tienda.avisos.filter(({ Id_Alumnado }) => Id_Alumnado === alumno.Id_Alumnado);
      const loSabido = {
        enClase: lecciones.map(({ horario }) => esPresencia(leerLista(tienda, horario, HOY)(alumno))),
        estado: jornadaDe(tienda, alumno, HOY)?.estado,
        loCreenAusente: sabido.get(alumno.Id_Alumnado) === 'FALTA',
        retardos: suyos.filter(({ Tipo }) => Tipo.endsWith('RETARDO')).length,
      };
      // The roll has to match lesson by lesson for everybody. A state is asked only of who came
      // from the first lesson, without any notice of lateness, and of who never came on a full
      // day; a condition that is false spreads nothing.
      expect(loSabido, `day ${semilla}`).toMatchObject({
        enClase: lecciones.map((_, lugar) => estuvo(uno, lugar)),
        ...(primera === 0 && { estado: 'ASISTENCIA', loCreenAusente: false, retardos: 0 }),
        ...(primera === lecciones.length && !sinAgua && { estado: 'FALTA', loCreenAusente: true }),
      });
    }
  }
}, 600_000);
