import { Azar } from '../../local-server/azar';
import { diaSemana } from '../../local-server/reloj';
import { alumno } from './dias/alumno';
import { aparatoDe, comienzoDe } from './dias/comienzo';
import { Dia, type Gente, Prisa } from './dias/dia';
import { docente } from './dias/docente';
import { cambiarLinea, cambiarRed, ESTORBOS, ponerLinea, prepararEspacio } from './dias/estorbos';
import { tutor } from './dias/tutor';
import { velmar } from './dias/velmar';
import { expect, test } from './journey';

const GENTE: Record<string, Gente> = { docente, alumno, tutor, velmar };

const PASOS = 14;
const { DIAS = '1', SEMILLA = '1', COMIENZO } = process.env;

/** Does one thing that people do. If the line, the session or a question of the page is in the way, they go on. */
async function actuar(dia: Dia, acciones: Gente['acciones']) {
  const [nombre, hacer] = dia.azar.uno(Object.entries(acciones));
  dia.anotar(`${dia.quien} ${nombre}`);
  dia.empieza();
  try {
    await hacer(dia);
  } catch (error) {
    dia.anotar(`  not now: ${String(error).split('\n')[0]}`);
    if (error instanceof Prisa) return;
    if (dia.sinRed)
      await dia.recarga(); // without a network nobody can sign in
    else await dia.entra(dia.quien);
  }
}

/** Brings the network back and signs everybody in again. Gives what the school still has wrong then. */
async function terminar(dia: Dia, { inicio }: Gente) {
  ponerLinea(dia);
  if (dia.sinRed) await cambiarRed(dia);
  for (const quien of dia.presentes) {
    dia.anotar(`${quien} signs in to see that all is there`);
    await dia.entra(quien, inicio);
    for (let vez = 0, enPaz = 0; vez < 60 && enPaz < 4; vez++) {
      await dia.page.waitForTimeout(100);
      await dia.pasarMinutos(0.4);
      enPaz = dia.faltas(quien).length ? 0 : enPaz + 1;
    }
  }
  return dia.faltas();
}

test.describe.configure({ timeout: 180_000 });

let dia: Dia | undefined;

// biome-ignore lint/correctness/noEmptyPattern: the runner reads the pattern
test.afterEach(({}, { status, expectedStatus }) => {
  if (status !== expectedStatus) console.log(dia?.pasos.join('\n'));
});

for (const [portal, gente] of Object.entries(GENTE))
  for (let lugar = 0; lugar < Number(DIAS); lugar++) {
    const semilla = Number(SEMILLA) + lugar;
    const { comienzo, siembra } = comienzoDe(new Azar(`${portal} ${semilla} begins`), COMIENZO);
    const aparato = aparatoDe(new Azar(`${portal} ${semilla} device`));
    const deQuien = `${aparato.timezoneId}, ${aparato.adelanto} minutes fast`;
    test.describe(`${portal}, day ${semilla}, from ${diaSemana(comienzo.slice(0, 10))} ${comienzo}, ${deQuien}`, () => {
      test.use({ ahora: siembra });

      test('all that was called saved is at the school, once', async ({
        entrarComo,
        escuela,
        pasarMinutos,
        mostrarALaCamara,
      }) => {
        escuela.reloj.poner(comienzo);
        const azar = new Azar(`${portal} ${semilla}`);
        const [primera = ''] = gente.cuentas(escuela);
        const page = await entrarComo(primera, { viewport: { width: 360, height: 740 }, ...aparato });
        page.context().setDefaultTimeout(4000); // people's patience, but not with a busy machine that opens a page
        page.context().setDefaultNavigationTimeout(20_000);
        await prepararEspacio(page.context());
        dia = new Dia({ page, escuela, azar, gente, pasarMinutos, mostrarALaCamara });
        ponerLinea(dia);
        await dia.entra(primera, gente.inicio);
        for (let paso = 0; paso < PASOS; paso++) {
          if (azar.numero() < 0.3) cambiarLinea(dia);
          if (azar.numero() < 0.6) await actuar(dia, gente.acciones);
          else await azar.uno(ESTORBOS)(dia);
        }
        const faltas = await terminar(dia, gente);
        expect(faltas).toEqual([]);
      });
    });
  }
