/*
 * Drives the guardian's pages in a real browser against a local school server: opening an account
 * with a child's CURP, signing in, recovering a password, adding further children. The tests pick
 * or prepare families directly in the server's store (`tienda`), act on the pages, then check what
 * the page shows or what the store, the request list or localStorage now holds. The store's
 * objects are live, so changes to them must come before the page asks for them, and a later
 * comparison needs a copy. `fallar` and `estorbar` set up server faults, which the tests place
 * just before the step that should meet them.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Alumno } from '../../local-server/modelo/tipos';
import { registrarTutor } from '../../local-server/tienda/tutores/padron';
import { desvincular, vincular } from '../../local-server/tienda/tutores/por-quien-responde';
import { leerCodigo } from './comun/correo';
import { soloEnChromium } from './comun/firefox';
import { expect, test } from './journey';
import { entrar as entrarEnInicio, terminarEnServidor } from './persona';

const ENTRADA = '/tutor/login.html';
const BUSQUEDA = '/api/tutor-registro/buscar-alumno';
/**
 * A glob for `waitForURL`, where the leading `**` stands for whatever host the test server has. It
 * has to match the whole address, so the portal with a query string after it would not count as
 * arrival.
 */
const PORTAL = '**/tutor/dashboard.html';
const TELEFONO = { viewport: { width: 360, height: 740 } };

const mensaje = (page: Page) => page.locator('#error-message');
/**
 * `name` matches as a part of the dialog's name, without regard to case. That is why '¿Eres' finds
 * '¿Eres Elena Núñez?', and 'activad' finds the success dialogs of both the registration and the
 * sign-in.
 */
const dialogo = (page: Page, name: string) => page.getByRole('dialog', { name });
/**
 * Filters on the exact path and returns the requests received up to this moment. The result does
 * not grow later, so a before-and-after comparison has to call it twice.
 */
const recibidas = ({ peticiones }: ServidorLocal, camino: string) => peticiones.filter((una) => una.camino === camino);

/** Finds the CURP of a child whose guardian is on the school's list and has no account yet. */
function curpDeHijo({ escuelas }: ServidorLocal): string {
  // The user name of a guardian's account that is not activated yet is the child's CURP. The
  // search takes the first such account at the time of the call, so a test that activates it must
  // keep the value: a second call afterwards could give another child.
  const { tienda } = escuelas.cuenta('admin');
  return tienda.cuentas.find(({ portal, activada }) => portal === 'tutor' && !activada)?.usuario ?? '';
}

/** Loses the server's answers to activations, which arrive all the same. */
const perderRespuestas = ({ estorbar }: ServidorLocal, sePierden: boolean) =>
  estorbar(({ camino }) => (sePierden && camino.endsWith('/activar') ? { perder: 'respuesta' } : undefined));

/**
 * Serves the sign-in page only; the start page has its own helper, imported as `entrarEnInicio`.
 * `fill` sets each value at once and replaces what was there, so tests about typing over a
 * remembered value use the keyboard instead.
 */
async function entrar(page: Page, quien: string, clave: string) {
  await page.getByLabel('Teléfono, correo o CURP').fill(quien);
  await page.locator('#tutor-password').fill(clave);
  await page.getByRole('button', { name: 'Ingresar al portal familiar' }).click();
}

test('a parent comes with the CURP, finds the child, opens the family account and is in', async ({
  abrirPortal,
  escuela,
  comprobarAccesibilidad,
}) => {
  const curp = curpDeHijo(escuela);
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto('/index.html?mode=tutor');
  // The CURP goes in as both user and password. For a guardian without an account this does not
  // sign in but leads on to the registration, with the child already verified and a name proposed.
  await entrarEnInicio(page, curp, curp);
  await page.waitForURL('**/tutor/registro.html*');
  await expect(page.locator('#pill-step-1')).toContainText('Alumno verificado');
  await expect(page.getByLabel('Tu nombre completo')).not.toHaveValue('');
  await comprobarAccesibilidad(page);

  const celular = page.getByLabel('Número de celular');
  const activar = page.getByRole('button', { name: 'Activar mi cuenta de tutor' });
  // Nine digits, one short of a Mexican number, so the page must stop here and return the focus to
  // the field.
  await celular.fill('551234567');
  await activar.click();
  await dialogo(page, 'Teléfono incompleto').getByRole('button').click();
  await expect(celular).toBeFocused();
  // The field still holds the nine digits. Typing after a click has to replace them, and '+52 55
  // 1234 5678' must lose its country prefix and blanks to become 5512345678.
  await celular.click();
  await page.keyboard.type('+52 55 1234 5678');
  await expect(celular).toHaveValue('5512345678');
  // The refusal is in place before the first click, yet shows up only once the question about the
  // name is answered with a yes. The question therefore has to come before the activation is sent.
  escuela.fallar({ metodo: 'POST', ruta: '/api/tutor-registro/activar', estado: 409, cuerpo: { message: 'Ocupado.' } });
  await activar.click();
  const quienEs = dialogo(page, '¿Eres');
  await quienEs.getByRole('button', { name: 'No, escribiré mi nombre' }).click();
  await expect(page.getByLabel('Tu nombre completo')).toBeFocused();
  // Enter submits the form with the proposed name untouched, so the same question must come up
  // again, this time quoting the number as it was cleaned.
  await page.keyboard.press('Enter');
  await expect(quienEs).toContainText('Escribiste 5512345678.');
  // Enter on the open question must not pass for a yes. If it did, the activation would go out,
  // and there would be no question left in which to choose 'Corregir el número'.
  await page.keyboard.press('Enter');
  await quienEs.getByRole('button', { name: 'Corregir el número' }).click();
  await expect(celular).toBeFocused();
  await activar.click();
  await quienEs.getByRole('button', { name: 'Sí, cambié de teléfono' }).click();
  await expect(dialogo(page, 'Error de activación')).toContainText('Ocupado.');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  // From here the server carries out the activation, but the page never hears of it and reports a
  // lost connection. The click after the answers return repeats a request that has already taken
  // effect, and it must end in success, not in a complaint that the account exists.
  perderRespuestas(escuela, true);
  await activar.click();
  await expect(dialogo(page, 'Error de activación')).toContainText('No hay conexión');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  perderRespuestas(escuela, false);
  await activar.click();
  const activada = dialogo(page, '¡Cuenta activada con éxito!');
  await expect(activada).toContainText('5512345678');
  await expect(activada).not.toContainText(curp);
  await activada.getByRole('button', { name: 'Ir a iniciar sesión' }).click();

  await page.waitForURL(`**${ENTRADA}?registered=1`);
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('5512345678');
  await expect(mensaje(page)).toContainText('¡Cuenta activada con éxito!');
  await expect(mensaje(page)).toHaveClass(/is-ok/);
  await expect(page.locator('#tutor-password')).toBeFocused();
  await comprobarAccesibilidad(page);
  // The number is already filled in. Typing it again after a click must leave it there once, not
  // 55123456785512345678.
  await page.getByLabel('Teléfono, correo o CURP').click();
  await page.keyboard.type('5512345678');
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('5512345678');
  await page.locator('#tutor-password').click();
  // No password was chosen during the registration, so the child's CURP is the first one.
  await page.keyboard.type(curp);
  await page.keyboard.press('Enter');
  await page.waitForURL(PORTAL);
});

test('who knows a child’s name learns nothing of the family, and the father with the CURP gets an account of his own', async ({
  abrirPortal,
  escuela,
}) => {
  const curp = curpDeHijo(escuela);
  const { tienda } = escuela.escuelas.cuenta('admin');
  const hijo = [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp);
  const [tutor] = tienda.tutoresDe(hijo?.Id_Alumnado ?? 0);
  if (!hijo || !tutor) throw new Error('everybody has an account');
  const page = await abrirPortal('tutor', TELEFONO);
  // Whatever the page searches for, the server is asked for the CURP. A page opened with only the
  // child's name thus receives the answer that belongs to a CURP, and must still demand the CURP
  // and show nothing of the family.
  await page.route('**/buscar-alumno', (ruta) => ruta.continue({ postData: { termino: curp } }));
  await page.goto(`/tutor/registro.html?q=${hijo.Nombre_Completo}&auto=1`);
  const suCurp = page.getByLabel('CURP de tu hijo/a', { exact: true });
  await expect(suCurp).toBeFocused();
  // `textContent` leaves out what stands in input fields, so their values are gathered as well. It
  // does include hidden elements, which means that family data merely hidden by styling would also
  // fail the checks.
  const aLaVista = () =>
    page.evaluate(() => [
      document.body.textContent,
      ...[...document.querySelectorAll('input')].map((uno) => uno.value),
    ]);
  await page.getByRole('button', { name: 'Cambiar' }).filter({ visible: true }).click();
  await expect(page.getByRole('button', { name: hijo.Nombre_Completo })).toBeVisible();
  // The page is read again for each item. The fields must not be empty in the store: every string
  // contains the empty one, so the check would fail without any leak.
  for (const dato of [curp, tutor.Nombre, tutor.Telefono, tutor.Email])
    expect((await aLaVista()).join()).not.toContain(dato);

  await page.getByRole('button', { name: hijo.Nombre_Completo }).click();
  // Turns the last digit d into 9 - d, for example 3 into 6. No whole number equals its own
  // result, so the CURP is certain to be wrong by one character while keeping its shape. This
  // relies on a CURP that ends in a digit.
  await suCurp.fill(curp.replace(/.$/, (ultima) => String(9 - Number(ultima))));
  await page.keyboard.press('Enter');
  await expect(page.getByText(`Esta CURP no es la de ${hijo.Nombre_Completo}.`)).toBeVisible();
  // `hijo` is the server's own record, so this changes what the server compares with. The page is
  // given the same spelling next, while the later sign-ins use `curp` with its zeros and must be
  // recognised all the same.
  hijo.CURP = curp.replaceAll('0', 'O'); // as some records have it
  await suCurp.fill(hijo.CURP);
  await page.keyboard.press('Enter');
  // With the right CURP the page gives away only the last two digits of the number on record,
  // enough for its owner to know it. The loop below makes sure that the whole number and the
  // address stay out.
  await expect(page.getByText(`Termina en ${tutor.Telefono.slice(-2)}. Si es el tuyo, escríbelo.`)).toBeVisible();
  for (const dato of [tutor.Telefono, tutor.Email]) expect((await aLaVista()).join()).not.toContain(dato);

  // `tutor` is the live record, so a copy is needed. Compared with itself after the father's
  // registration, it would be equal whatever had happened to it.
  const suyos = structuredClone(tutor);
  const suNombre = page.getByLabel('Tu nombre completo');
  await suNombre.click(); // it has the mother's
  await page.keyboard.type('Juaquin');
  await expect(suNombre).toHaveValue('Juaquin');
  // After an explicit selection the leading blank is kept as typed and replaces everything. This
  // differs from a blank typed straight after entering the field, which adds to the proposed name.
  await page.keyboard.press('Control+a');
  await page.keyboard.type(' Joaquín Wong');
  await expect(suNombre).toHaveValue(' Joaquín Wong');
  await expect(page.getByText('Termina en')).toBeHidden();
  await page.getByLabel('Número de celular').fill('5512345678');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Ir a iniciar sesión' }).click();
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('5512345678');
  await page.locator('#tutor-password').fill(curp);
  await page.keyboard.press('Enter');
  await page.waitForURL(PORTAL);
  // The first guardian is the mother, so the father is expected second. He must have a record of
  // his own with just this child, and hers must be the same as before.
  const [, padre] = tienda.tutoresDe(hijo.Id_Alumnado);
  expect(tienda.hijosDe(padre?.Id ?? 0)).toEqual([hijo]);
  expect(tutor).toEqual(suyos);

  // The father is still signed in, hence the logout. The mother's account was not activated by
  // his, so the CURP still opens the activation for her, and since she gives the number on record,
  // she is not asked whether she changed it.
  await page.goto(`${ENTRADA}?logout=true`);
  await entrar(page, curp, curp);
  await dialogo(page, 'Activa tu acceso familiar').getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  await page.getByLabel('Tu número celular').fill(tutor.Telefono);
  await page.getByRole('button', { name: 'Activar mi cuenta' }).click();
  await page.getByRole('button', { name: 'Entrar a mi portal' }).click();
  await page.waitForURL(PORTAL);
  expect(tutor.Telefono).toBe(suyos.Telefono);
});

test('a father who brings his next child is led to the account that he has, and sees both in it', async ({
  abrirPortal,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  // Picks active children who have no guardian on record, so that the father's registration
  // creates the first one.
  const delPadre = (uno: Alumno) => tienda.tutoresDe(uno.Id_Alumnado).length === 0 && uno.Estado_Alu === 'Activo';
  const [primera, tercera, cuarta, ajena] = [...tienda.alumnos.values()].filter(delPadre);
  const segunda = curpDeHijo(escuela);
  if (!primera || !tercera || !cuarta || !ajena) throw new Error('every child has a guardian on record');
  const { Apellido_Paterno, Apellido_Materno } = primera;
  // The third child and the one with a guardian on record get the surnames of the first, and so
  // pass for siblings. The fourth and the stranger's child keep theirs, and that decides below
  // whether a child joins the account directly or is sent through Preferencias.
  for (const hermana of [...tienda.alumnos.values()].filter((una) => una === tercera || una.CURP === segunda))
    Object.assign(hermana, { Apellido_Paterno, Apellido_Materno });
  const page = await abrirPortal('tutor', TELEFONO);
  const presentarse = async (telefono = '5512345678') => {
    await page.getByLabel('Tu nombre completo').fill('Joaquín Wong');
    await page.getByLabel('Número de celular').fill(telefono);
    await page.keyboard.press('Enter');
  };
  // An omitted `telefono` travels on as undefined, which makes `presentarse` use its default
  // number. Only the calls that mean another telephone have to name one.
  const registrar = async (curp: string, telefono?: string) => {
    await page.goto(`/tutor/registro.html?curp=${curp}&auto=1`);
    await presentarse(telefono);
  };
  await registrar(primera.CURP);
  await expect(dialogo(page, '¡Cuenta activada con éxito!')).toBeVisible();
  // The same name and number as for the first child: no second account may arise. The child joins
  // the existing one, whose password stays as it was.
  await registrar(tercera.CURP);
  const yaTiene = dialogo(page, 'Tu hijo/a ya está en tu cuenta');
  await expect(yaTiene).toContainText('tu contraseña de siempre');
  await yaTiene.getByRole('button', { name: 'Ir a iniciar sesión' }).click();
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('5512345678');

  await entrar(page, segunda, segunda);
  const activacion = dialogo(page, 'Activa tu acceso familiar');
  await activacion.getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  await activacion.getByLabel('Tu nombre completo').click();
  await page.keyboard.type('Joaquín Wong');
  await activacion.getByLabel('Tu número celular').fill('5512345678');
  await activacion.getByRole('button', { name: 'Activar mi cuenta' }).click();
  await expect(mensaje(page)).toContainText('Ya tienes cuenta. Entra con tu teléfono y tu contraseña de siempre');
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('5512345678');
  await expect(page.locator('#tutor-password')).toBeFocused();
  await comprobarAccesibilidad(page);
  // The password is the CURP of the first child, with which the account was opened, not that of
  // the child just added.
  await page.keyboard.type(primera.CURP);
  await page.keyboard.press('Enter');
  await page.waitForURL(PORTAL);
  // A locator is looked up anew at every use, so this one serves for three children, then four,
  // then none.
  const hijos = page.getByRole('combobox', { name: 'Cambiar alumno' }).getByRole('option');
  await expect(hijos).toHaveCount(3);

  // This child has other surnames, and nobody is signed in to the registration's satisfaction yet,
  // so the page refuses and points to Preferencias. Coming from there, the same child is accepted.
  await registrar(cuarta.CURP);
  await expect(dialogo(page, 'Error de activación')).toContainText(`agrega a ${cuarta.Nombre} en Preferencias`);
  await page.goto('/tutor/preferences.html');
  await page.getByRole('link', { name: 'Agrégalo con su CURP' }).click();
  await expect(page.getByRole('heading', { name: 'Agrega a otro de tus hijos' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Volver a tus preferencias' })).toBeVisible();
  await page.getByLabel('CURP, nombre o número de control').fill(cuarta.CURP);
  await page.getByRole('button', { name: cuarta.Nombre_Completo }).click();
  await expect(page.getByLabel('Tu nombre completo')).toHaveValue('Joaquín Wong');
  // The number differs from that of the account on purpose. The session already says who the
  // father is, so the child must land in his account and not open another under 5587654321.
  await presentarse('5587654321');
  await expect(yaTiene).toContainText('elige su nombre en «Cambiar alumno»');
  await yaTiene.getByRole('button', { name: 'Ir al inicio' }).click();
  await page.waitForURL(PORTAL);
  await expect(hijos).toHaveCount(4);

  // Another father of his name borrows the telephone, on which he is still signed in.
  await registrar(ajena.CURP, '5511223344');
  await dialogo(page, '¡Cuenta activada con éxito!').getByRole('button', { name: 'Ir a iniciar sesión' }).click();
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('5511223344');
  await page.locator('#tutor-password').fill(ajena.CURP);
  await page.keyboard.press('Enter');
  await page.waitForURL(PORTAL);
  // This has to come before the count of options. A page that is not drawn yet has no options
  // either, so the zero means something only once the panel shows this father's own child.
  await expect(page.locator('#panel')).toContainText(ajena.CURP);
  await expect(hijos).toHaveCount(0);
});

test('a keyboard that composes words leaves them as they were typed', async ({ abrirPortal, escuela }) => {
  // The composition is driven through a DevTools session, which Playwright offers only in
  // Chromium.
  soloEnChromium();
  const { tienda } = escuela.escuelas.cuenta('admin');
  const curp = curpDeHijo(escuela);
  const nombre = [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp)?.Nombre_Completo ?? '';
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto('/tutor/registro.html');
  const teclado = await page.context().newCDPSession(page);
  // Imitates a keyboard that holds a word open while it grows. For "ana" it sends "a", "an" and
  // "ana" as compositions, with the cursor at the end, and then commits the whole. A field that
  // rewrites its value during this would double or lose letters.
  const componer = async (texto: string) => {
    for (let van = 1; van <= texto.length; van++)
      await teclado.send('Input.imeSetComposition', {
        text: texto.slice(0, van),
        selectionStart: van,
        selectionEnd: van,
      });
    await teclado.send('Input.insertText', { text: texto });
  };
  await componer(nombre.toLowerCase());
  await expect(page.getByLabel('CURP, nombre o número de control')).toHaveValue(nombre.toLowerCase());
  await page.getByRole('button', { name: nombre }).click();
  // Choosing the child has put the focus in the CURP field, so the text goes there. Lower case
  // must be accepted.
  await componer(curp.toLowerCase());
  await page.keyboard.press('Enter');
  await expect(page.getByLabel('Número de celular')).toBeFocused();
});

test('a mother who adds her other surname to the proposed name with her thumb stays the guardian whom the school knows', async ({
  abrirPortal,
  escuela,
}) => {
  soloEnChromium();
  const { tienda } = escuela.escuelas.cuenta('admin');
  const curp = curpDeHijo(escuela);
  const { Id_Alumnado = 0 } = [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp) ?? {};
  const [tutora] = tienda.tutoresDe(Id_Alumnado);
  // Has to happen before the page opens, since the page proposes the name that the record holds at
  // that time. The second surname is left empty so that there is room for the one she adds.
  Object.assign(tutora ?? {}, { Nombre: 'Rosa', ApPaterno: 'Dzul', ApMaterno: '' });
  const page = await abrirPortal('tutor', { ...TELEFONO, hasTouch: true });
  await page.goto(`/tutor/registro.html?curp=${curp}&auto=1`);
  const nombre = page.getByLabel('Tu nombre completo');
  await expect(nombre).toHaveValue('Rosa Dzul');
  await nombre.tap();
  // `insertText` raises an input event but no key events, so the page cannot depend on seeing a
  // key. A blank first means that she is adding: 'Rosa Dzul' becomes 'Rosa Dzul Xool', where a
  // letter first would have replaced the proposal.
  await page.keyboard.insertText(' '); // as a phone's keyboard does
  await page.keyboard.type('Xool');
  await expect(nombre).toHaveValue('Rosa Dzul Xool');
  await page.getByLabel('Número de celular').fill(tutora?.Telefono ?? '');
  await page.keyboard.press('Enter');
  await expect(dialogo(page, '¡Cuenta activada con éxito!')).toBeVisible();
  // `tutora` is the live record, so this line proves only that no second guardian was created. The
  // next one proves that the added surname reached her record.
  expect(tienda.tutoresDe(Id_Alumnado)).toEqual([tutora]);
  expect(tutora).toMatchObject({ Nombre: 'Rosa', ApPaterno: 'Dzul', ApMaterno: 'Xool' });
});

for (const desde of ['the registration', 'the sign-in'])
  test(`from ${desde}, a mother whose name begins as the grandmother's gets an account of her own`, async ({
    abrirPortal,
    escuela,
  }) => {
    const { tienda } = escuela.escuelas.cuenta('admin');
    const curp = curpDeHijo(escuela);
    const { Id_Alumnado = 0 } = [...tienda.alumnos.values()].find(({ CURP }) => CURP === curp) ?? {};
    const [abuela] = tienda.tutoresDe(Id_Alumnado);
    Object.assign(abuela ?? {}, { Nombre: 'Rosa', ApPaterno: 'Dzul', ApMaterno: '' });
    const page = await abrirPortal('tutor', TELEFONO);
    if (desde === 'the registration') await page.goto(`/tutor/registro.html?curp=${curp}&auto=1`);
    else {
      await page.goto(ENTRADA);
      await entrar(page, curp, curp);
      await page.getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
    }
    const nombre = page.getByLabel('Tu nombre completo');
    // Fits the labels of both doors: 'Número de celular' in the registration and 'Tu número
    // celular' in the sign-in dialog.
    await page.getByLabel(/número (de )?celular/i).fill('5512345678');
    // Types without clicking first, so it relies on the focus being in the name field. A refusal
    // must therefore bring the focus back there, ready for the text to be replaced.
    const presentarse = async (escrito: string) => {
      await expect(nombre).toBeFocused();
      await page.keyboard.type(escrito);
      await page.getByRole('button', { name: 'Activar mi cuenta' }).click();
    };
    const negarse = () =>
      dialogo(page, '¿Eres Rosa Dzul?').getByRole('button', { name: 'No, escribiré mi nombre' }).click();
    await nombre.focus();
    // Both names begin as the one on record, the first despite its small letters and its accent,
    // so the question comes each time. A no holds for the name that was typed: 'Rosa Dzul Pech' is
    // asked about once and then goes through when it is given again.
    for (const escrito of ['rosa dzúl xool', 'Rosa Dzul Pech']) {
      await presentarse(escrito);
      await negarse();
    }
    await presentarse('Rosa Dzul Pech');
    await expect(dialogo(page, 'activad')).toBeVisible();
    // The grandmother's record must come out untouched, with her second surname still empty, and
    // the mother must stand beside her with her own number.
    expect(tienda.tutoresDe(Id_Alumnado)).toMatchObject([
      { Id: abuela?.Id, ApMaterno: '' },
      { Nombre: 'Rosa', ApPaterno: 'Dzul', ApMaterno: 'Pech', Telefono: '5512345678' },
    ]);
  });

test('a guardian whose account is active is led to the sign-in or to a new password', async ({
  abrirPortal,
  escuela,
}) => {
  const { persona } = escuela.escuelas.cuenta('alumno').cuenta;
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto(`/tutor/registro.html?curp=${'CURP' in persona ? persona.CURP : ''}&auto=1`);
  const yaTiene = dialogo(page, 'Ya tienes cuenta');
  await expect(yaTiene).toContainText('Si necesitas una cuenta aparte, pídela en la escuela.');
  await yaTiene.getByRole('button', { name: 'Recuperar mi contraseña' }).click();
  await expect(dialogo(page, 'Recuperar acceso familiar')).toBeVisible();
  // Going back runs the registration again from its address, so the dialog must appear a second
  // time and offer its other way out.
  await page.goBack();
  await yaTiene.getByRole('button', { name: 'Ir a iniciar sesión' }).click();
  await page.waitForURL(`**${ENTRADA}`);
  await expect(page.getByLabel('Teléfono, correo o CURP')).toBeFocused();
});

test('a search without a network says nothing of the child, and goes on once it is back', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto('/tutor/registro.html');
  const buscado = page.getByLabel('CURP, nombre o número de control');
  const nadie = page.getByText('No encontramos a ningún alumno activo');
  // Brings up the message that nobody was found before the network goes. The failed search
  // afterwards must take it away, or it would read as an answer about the child.
  await buscado.fill('NADIE');
  await expect(nadie).toBeVisible();
  await page.context().setOffline(true);
  await buscado.fill(curpDeHijo(escuela));
  await expect(page.getByText('No se pudo buscar.')).toBeVisible();
  await expect(nadie).toBeHidden();
  // The wait begins before the key is pressed, since the request can fail before the next line
  // runs.
  const otraVez = page.waitForEvent('requestfailed');
  await buscado.press('Enter');
  await otraVez;
  await expect(page.locator('#search-spinner')).toBeHidden();
  // Counted after the spinner has gone, so no search is under way. Requests made offline do not
  // reach the server, and the single one added below must be the page's own, sent when the network
  // returns.
  const antes = recibidas(escuela, BUSQUEDA).length;
  await page.context().setOffline(false);
  await expect(page.locator('#results-list').getByRole('button')).toBeVisible();
  expect(recibidas(escuela, BUSQUEDA)).toHaveLength(antes + 1);
});

test('who hears nothing of the new password reads that it may hold, and is in with it', async ({
  abrirPortal,
  escuela,
}) => {
  const { persona } = escuela.escuelas.cuenta('tutor').cuenta;
  const telefono = 'Telefono' in persona ? persona.Telefono : '';
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto(ENTRADA);
  await page.getByLabel('Teléfono, correo o CURP').fill(telefono);
  await page.getByRole('button', { name: '¿Olvidaste tu contraseña?' }).click();
  const recuperar = dialogo(page, 'Recuperar acceso familiar');
  const cambiar = recuperar.getByRole('button', { name: 'Actualizar contraseña' });
  await recuperar.getByLabel('Teléfono, CURP o correo').click(); // it has the number that was typed before
  await page.keyboard.type('5599990000'); // an old one
  await expect(recuperar.getByLabel('Teléfono, CURP o correo')).toHaveValue('5599990000');
  await page.keyboard.press('Enter');
  await expect(recuperar.getByRole('alert')).not.toBeEmpty();
  // Typed without a click: after the refusal the field must have the focus, and the old number
  // must give way to this one.
  await page.keyboard.type(telefono);
  await recuperar.getByRole('button', { name: 'Enviar PIN' }).click();
  await expect(recuperar).toContainText('Si tampoco llega, pide en la escuela que revisen tu correo.');
  await recuperar.getByLabel('Código PIN').fill(await leerCodigo(escuela));
  await recuperar.getByLabel('Nueva contraseña').fill('Nueva1234');
  // Only the answer to the last step is lost, so the server does change the password. The second
  // try then meets a server that is already done, and the page must say that the password may hold
  // instead of merely reporting an error.
  escuela.estorbar(({ camino }) => (camino.endsWith('/verificar') ? { perder: 'respuesta' } : undefined));
  await cambiar.click();
  await expect(recuperar.getByRole('alert')).toContainText('No hay conexión');
  escuela.estorbar(() => undefined);
  await cambiar.click();
  await expect(recuperar.getByRole('alert')).toContainText('Quizá tu contraseña ya cambió');
  await recuperar.getByRole('button', { name: 'Cancelar' }).click();
  await entrar(page, telefono, 'Nueva1234');
  await page.waitForURL(PORTAL);
});

test('a refused password stays on the form until the next is typed, and another address serves when the first is down', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('tutor', TELEFONO);
  const { persona } = escuela.escuelas.cuenta('tutor').cuenta;
  const telefono = 'Telefono' in persona ? persona.Telefono : '';
  await page.goto(ENTRADA);
  await page.getByLabel('Teléfono, correo o CURP').fill(telefono);
  await page.keyboard.press('Enter'); // many do so after each field
  await expect(mensaje(page)).toContainText('Ingresa tu contraseña');
  // The focus must have moved to the password field by itself, because nothing here clicks it.
  await page.keyboard.type('equivocada');
  await page.keyboard.press('Enter');
  await expect(mensaje(page)).toHaveText('Usuario o contraseña incorrectos.');
  await expect(page).toHaveURL(ENTRADA);

  // The first address for signing in fails once the wrong password has been dealt with. The page
  // must turn to '/api/login/unified' on its own, and the typed password must replace the refused
  // one.
  escuela.fallar({ metodo: 'POST', ruta: '/api/v2/auth/tutor', estado: 503 });
  await page.locator('#tutor-password').click();
  await page.keyboard.type(escuela.clave);
  await page.keyboard.press('Enter');
  await page.waitForURL(PORTAL);
  // Exactly one over the whole test: the refused password earlier must not have been tried at the
  // second address as well.
  expect(recibidas(escuela, '/api/login/unified')).toHaveLength(1);
});

test('who confirms the child on the sign-in page is in at once, and is greeted by the CURP from then on', async ({
  abrirPortal,
  escuela,
  comprobarAccesibilidad,
}) => {
  const curp = curpDeHijo(escuela);
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto(ENTRADA);
  // Here the CURP is only the password, and the user is a telephone with a mistyped end. The child
  // is still found, but that number must not be carried into the activation.
  await entrar(page, '55 1234 5670', curp);
  const activacion = dialogo(page, 'Activa tu acceso familiar');
  await expect(activacion).toContainText(curp);
  await activacion.getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  await expect(activacion.getByLabel('Tu número celular')).toHaveValue('');
  await expect(activacion).toContainText('Si es el tuyo, escríbelo.');
  await comprobarAccesibilidad(page);
  const activar = activacion.getByRole('button', { name: 'Activar mi cuenta' });
  await activacion.getByLabel('Tu número celular').fill('(55) 1234 5678');
  await activacion.getByLabel('Contraseña').fill('corta');
  await activar.click();
  await expect(activacion.getByRole('alert')).toContainText('al menos 6 caracteres');
  // An empty password is allowed, unlike 'corta' with its five characters. The CURP then remains
  // the password, which the sign-ins below depend on.
  await activacion.getByLabel('Contraseña').fill('');

  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Ingresar al portal familiar' }).click();
  await activacion.getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  // Closing the dialog keeps what was written, and '(55) 1234 5678' comes back as 5512345678.
  await expect(activacion.getByLabel('Tu número celular')).toHaveValue('5512345678');
  perderRespuestas(escuela, true);
  await activar.click();
  await dialogo(page, '¿Eres').getByRole('button', { name: 'Sí, cambié de teléfono' }).click();
  await expect(activacion.getByRole('alert')).toContainText('No hay conexión');
  perderRespuestas(escuela, false);
  // No question this time: her yes still holds, and the repeated activation must succeed although
  // the server has already carried out the first.
  await activar.click();
  await dialogo(page, '¡Acceso familiar activado!').getByRole('button', { name: 'Entrar a mi portal' }).click();
  await page.waitForURL(PORTAL);
  expect(await page.evaluate(() => localStorage.getItem('tesmor_last_tutor_user'))).toBe('5512345678');

  const primerAcceso = page.getByText('¿Primer acceso').filter({ visible: true });
  // Both doors must behave alike, but each needs its own sign-in helper. The first address also
  // ends the open session.
  for (const [puerta, llamar] of [
    [`${ENTRADA}?logout=true`, entrar],
    ['/index.html?mode=tutor', entrarEnInicio],
  ] as const) {
    await page.goto(puerta);
    await expect(primerAcceso).toHaveCount(1);
    const identificador = page.getByLabel('Teléfono, correo o CURP');
    await expect(identificador).toHaveValue('5512345678');
    await identificador.click();
    await page.keyboard.type('5533334444');
    await expect(identificador).toHaveValue('5533334444');
    await llamar(page, '5533334444', curp);
    await expect(mensaje(page)).toContainText('pide en la escuela que te agreguen');
    await expect(primerAcceso).toHaveCount(0);
  }
  await page.goto(ENTRADA);
  await entrar(page, curp, curp);
  await expect(dialogo(page, 'Identidad confirmada')).toBeVisible();
  // Moves the page's clock forward by 2300 milliseconds, so that the greeting ends and leads into
  // the portal without a real wait.
  await page.clock.fastForward(2300);
  await page.waitForURL(PORTAL);
});

test('a mother with a new telephone reads in her own time where the school’s messages go', async ({
  abrirPortal,
  escuela,
  pasarMinutos,
}) => {
  const curp = curpDeHijo(escuela);
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto(ENTRADA);
  await entrar(page, curp, curp);
  const activacion = dialogo(page, 'Activa tu acceso familiar');
  await activacion.getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  await page.keyboard.type('5512345678');
  await page.keyboard.press('Enter');
  await dialogo(page, '¿Eres').getByRole('button', { name: 'Sí, cambié de teléfono' }).click();
  const activada = dialogo(page, '¡Acceso familiar activado!');
  await expect(activada).toContainText('Ahí llegan los avisos por WhatsApp.');
  // The dialog has to outlast a minute. Unlike the greeting 'Identidad confirmada', it leads on
  // only when its button is pressed, so the text can be read to the end.
  await pasarMinutos(1);
  await activada.getByRole('button', { name: 'Entrar a mi portal' }).click();
  await page.waitForURL(PORTAL);
});

test('a mother whose children sign in with her telephone keeps her record from their father, begins with the CURP, and hears from the school on that telephone', async ({
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const sinCuenta = tienda.cuentas.flatMap(({ portal, activada, persona }) =>
    portal === 'alumno' && !activada ? [persona] : [],
  );
  const [mateo, lucas] = sinCuenta;
  if (!mateo || !lucas) throw new Error('every student has an access');
  const [deAntes, deElena, deCarlos] = ['5500001111', '5511112222', '5533334444'];
  for (const [hijo, Telefono] of [
    [mateo, deAntes],
    [lucas, deElena],
  ] as const) {
    // Clears the child's guardians and puts the mother there alone. She ends up on record once for
    // each child, under a different number each time: the old one for `mateo`, the present one for
    // `lucas`.
    for (const tutor of tienda.tutoresDe(hijo.Id_Alumnado)) desvincular(tienda, tutor, hijo.Id_Alumnado);
    const elena = { Nombre: 'Elena', ApPaterno: 'Núñez', ApMaterno: '', CURP: '', Email: '', Telefono };
    vincular(tienda, registrarTutor(tienda, elena), hijo);
  }
  // Reads the store at each call, as 'name number' for every guardian in order. One comparison
  // thus shows a duplicate, a changed number or a missing person.
  const telefonosDe = ({ Id_Alumnado }: Alumno) =>
    tienda.tutoresDe(Id_Alumnado).map(({ Nombre, Telefono }) => `${Nombre} ${Telefono}`);

  const deLosHijos = await abrirPortal('alumno', TELEFONO);
  // Both students register with their mother's number. From then on it belongs to student accounts
  // too, and must not be taken for a guardian's when she tries to sign in with it.
  for (const { CURP } of [mateo, lucas]) {
    await deLosHijos.goto(`/alumnos/registro.html?busqueda=${CURP}`);
    await deLosHijos.getByRole('button', { name: 'Elegir' }).click();
    await deLosHijos.getByLabel('Tu correo electrónico').pressSequentially(`${CURP.toLowerCase()}@correo.mx`);
    await deLosHijos.getByLabel('Número de teléfono').pressSequentially(deElena);
    await deLosHijos.keyboard.press('Enter');
    await expect(dialogo(deLosHijos, '¡Cuenta activada con éxito!')).toBeVisible();
  }

  const teclear = async (page: Page, quien: string, clave: string) => {
    await page.getByLabel('Teléfono, correo o CURP').clear();
    await page.keyboard.type(quien);
    await page.locator('#tutor-password').clear();
    await page.keyboard.type(clave);
    await page.keyboard.press('Enter');
  };
  const confirmarHijo = (page: Page) =>
    dialogo(page, 'Activa tu acceso familiar').getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  const terminar = async (page: Page) => {
    await dialogo(page, '¡Acceso familiar activado!').getByRole('button', { name: 'Entrar a mi portal' }).click();
    await page.waitForURL(PORTAL);
  };

  const deSuPadre = await abrirPortal('tutor', TELEFONO);
  await deSuPadre.goto(ENTRADA);
  await teclear(deSuPadre, lucas.CURP, lucas.CURP);
  await confirmarHijo(deSuPadre);
  await deSuPadre.keyboard.type(deCarlos);
  await deSuPadre.keyboard.press('Enter');
  // The first entry starts with a blank and so gives 'Elena Núñez Carlos Ríos', which still begins
  // with her name and is asked about again. The second replaces everything and leaves the father's
  // name alone.
  for (const escrito of [' Carlos Ríos', 'Carlos Ríos']) {
    await dialogo(deSuPadre, '¿Eres Elena Núñez?').getByRole('button', { name: 'No, escribiré mi nombre' }).click();
    await expect(deSuPadre.getByLabel('Tu nombre completo')).toBeFocused();
    await deSuPadre.keyboard.type(escrito); // a blank leaves her name in front of his
    await deSuPadre.getByRole('button', { name: 'Activar mi cuenta' }).click();
  }
  await terminar(deSuPadre);
  expect(telefonosDe(lucas)).toEqual([`Elena ${deElena}`, `Carlos ${deCarlos}`]);

  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto(ENTRADA);
  await teclear(page, deElena, mateo.CURP);
  await expect(mensaje(page)).toHaveText(
    `Ningún tutor entra con ${deElena}. Si es tu primer acceso, escribe la CURP de tu hijo/a en los dos campos. Si eres el alumno, elige arriba "Alumno".`,
  );
  await teclear(page, mateo.CURP, mateo.CURP);
  await confirmarHijo(page);
  await page.keyboard.type(deElena);
  await page.keyboard.press('Enter');
  await dialogo(page, '¿Eres Elena Núñez?').getByRole('button', { name: 'Sí, cambié de teléfono' }).click();
  await terminar(page);
  // The record for `mateo` still has the old number at this point. It gives way below, when she
  // adds `lucas`, whose record of her has the number that she types.
  expect(telefonosDe(mateo)).toEqual([`Elena ${deAntes}`]);

  await page.goto('/tutor/preferences.html');
  await page.getByRole('link', { name: 'Agrégalo con su CURP' }).click();
  await page.getByLabel('CURP, nombre o número de control').pressSequentially(lucas.CURP);
  await page.getByRole('button', { name: lucas.Nombre_Completo }).click();
  await page.getByLabel('Número de celular').pressSequentially(deElena);
  await page.keyboard.press('Enter');
  await expect(dialogo(page, 'Tu hijo/a ya está en tu cuenta')).toBeVisible();
  // The two records of the mother have become one guardian for both children. `lucas` must list
  // her once, with the father and his number unaffected.
  expect([telefonosDe(mateo), telefonosDe(lucas)]).toEqual([
    [`Elena ${deElena}`],
    [`Elena ${deElena}`, `Carlos ${deCarlos}`],
  ]);
});

test('an own password closes the way by CURP, and a child without a guardian on record leads to the registration', async ({
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('alumno');
  // With `true` it finds an active student who has a guardian, with `false` one who has none. It
  // searches anew at every call, so once a guardian is registered for the second kind, the same
  // call would name another child.
  const alumno = (buscado: boolean) =>
    [...tienda.alumnos.values()].find(({ Id_Alumnado, Estado_Alu }) => {
      const [tutor] = tienda.tutoresDe(Id_Alumnado);
      return Estado_Alu === 'Activo' && (tutor !== undefined) === buscado;
    });
  const curpDe = (buscado: boolean) => alumno(buscado)?.CURP ?? '';
  const page = await abrirPortal('tutor', TELEFONO);
  await page.goto(ENTRADA);
  await entrar(page, curpDe(true), curpDe(true));
  const yaActivada = dialogo(page, 'Cuenta familiar ya activada');
  await yaActivada.getByRole('button', { name: 'Entendido' }).click();
  await expect(page.getByLabel('Teléfono, correo o CURP')).toBeFocused();
  await expect(page.getByLabel('Teléfono, correo o CURP')).toHaveValue('');
  await page.goto('/index.html?mode=tutor');
  await entrarEnInicio(page, curpDe(true), curpDe(true));
  await expect(yaActivada).toContainText('Pide en la escuela una cuenta para ti.');
  await page.goto(ENTRADA);

  await entrar(page, curpDe(false), curpDe(false));
  // Kept as a fixed address because it is used twice: to recognise where the sign-in leads, and to
  // return after the answer 'Soy el alumno', which must not have registered anyone.
  const registro = `/tutor/registro.html?curp=${curpDe(false)}&auto=1`;
  await page.waitForURL(`**${registro}`);
  const conElNombreDelAlumno = async (respuesta: string) => {
    await expect(page.getByLabel('Tu nombre completo')).toBeFocused();
    await page.keyboard.type(alumno(false)?.Nombre_Completo.toLowerCase() ?? '');
    await page.getByLabel('Número de celular').fill('5512345678');
    await page.keyboard.press('Enter');
    await dialogo(page, '¿Eres el alumno?').getByRole('button', { name: respuesta }).click();
  };
  await conElNombreDelAlumno('Soy el alumno');
  await page.waitForURL('**/alumnos/login.html');
  await page.goto(registro);
  await conElNombreDelAlumno('Soy su madre, padre o tutor');
  await expect(dialogo(page, '¡Cuenta activada con éxito!')).toBeVisible();
});

test('a student on the same device is asked first, keeps the session if they want, and signs in again once it is the guardian’s', async ({
  abrirPortal,
  escuela,
}) => {
  const alumno = { tesmor_alumno_token: 'de-alumno', tesmor_user_role: 'alumno', tesmor_cached_student: '{}' };
  const page = await abrirPortal('tutor', TELEFONO);
  // localStorage belongs to an origin, so some page of the server has to be open before the keys
  // can be set. They must be there before the sign-in page is used.
  await page.goto('/404-tenant.html');
  await page.evaluate((claves) => Object.assign(localStorage, claves), alumno);
  await page.goto(ENTRADA);
  await entrar(page, 'tutor', escuela.clave);
  await dialogo(page, 'Sesión de alumno activa').getByRole('button', { name: 'Permanecer como alumno' }).click();
  await page.waitForURL('**/alumnos/dashboard.html');
  // Sets the keys again so that the second half starts from the same state, whatever the student's
  // pages did with them. A student's session must not open the guardian's portal either.
  await page.evaluate((claves) => Object.assign(localStorage, claves), alumno);
  await page.goto('/tutor/dashboard.html');
  await page.waitForURL(`**${ENTRADA}`);
  await entrar(page, 'tutor', escuela.clave);
  await page.getByRole('button', { name: 'Cerrar sesión previa e ingresar' }).click();
  await page.waitForURL(PORTAL);
  // Spreading localStorage copies its stored entries, so the student's token is looked for under
  // every key and not only under its own.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('de-alumno');

  await page.goto('/alumnos/dashboard.html');
  await page.waitForURL('**/alumnos/login.html');
  await expect(page.getByRole('button', { name: 'Ingresar al portal' })).toBeVisible();
});

test('after an expired session a new one lasts: back leads into the portal', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('tutor');
  // Ends the session on the server, while the test itself clears nothing in the browser. The new
  // sign-in has to prevail over whatever is left there.
  await terminarEnServidor(page, escuela);
  await page.goto(ENTRADA);
  await entrar(page, 'tutor', escuela.clave);
  await page.waitForURL(PORTAL);
  // Back reaches a page from before the portal, which must recognise the new session and lead
  // forward again. The token is checked last, to show that this return did not discard it.
  await page.goBack();
  await page.waitForURL(PORTAL);
  await expect(page.locator('#today-section')).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('tesmor_tutor_token'))).toBeTruthy();
});
