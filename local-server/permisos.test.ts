import { expect, test } from 'vitest';
import { MENU_PERSONAL } from '../src/shell/menu/opciones';
import { permisoDe } from '../src/shell/menu/permiso';
import { Permisos } from '../src/shell/permisos/permisos';
import type { Permitido, QuienPuede } from './area';
import { permisosDe } from './modelo/permisos';
import type { Cuenta, Portal } from './modelo/tipos';
import { leerPaginas, type PaginaLeida } from './paginas-de-prueba';
import { admite } from './servidor';
import { abrirPrueba } from './servidor-de-prueba';

const servidor = await abrirPrueba();
const PERSONAL = ['admin', 'control', 'direccion', 'prefectura', 'administrativo', 'jefatura', 'finanzas', 'servicio'];
const cuentas = new Map<string, Cuenta>([
  ...PERSONAL.map((usuario) => [usuario, servidor.como(usuario, 'personal').cuenta] as const),
  ['docente', servidor.como('docente', 'profesor').cuenta],
  ['alumno', servidor.como('alumno', 'alumno').cuenta],
  ['tutor', servidor.como('tutor', 'tutor').cuenta],
]);
const rutas = servidor.direcciones();
const paginas = await leerPaginas();

/** Gives the permissions of which a staff page asks for one, parted by commas. */
function permisosDeLaPagina({ body, path }: PaginaLeida): string {
  const [, propio] = body.markup.match(/<main[^>]* data-permiso="([^"]*)"/) ?? [];
  return propio ?? permisoDe(MENU_PERSONAL, path) ?? '';
}

function abre({ portal, persona }: Cuenta, pagina: PaginaLeida): boolean {
  if (!pagina.portal) return true;
  if (portal !== 'personal') return pagina.portal === portal;
  const permisos = new Permisos(persona.Id_ROL, permisosDe(persona.Id_ROL));
  return pagina.portal === 'staff' && permisos.hasAlguno(permisosDeLaPagina(pagina));
}

/** What lets somebody in who may open this page and no other: schools make roles with one permission alone. */
function entradasA(pagina: PaginaLeida): Permitido[] {
  if (!pagina.portal) return ['personal', 'profesor', 'alumno', 'tutor'];
  if (pagina.portal !== 'staff') return [pagina.portal as Portal];
  const permisos = permisosDeLaPagina(pagina);
  return permisos ? permisos.split(',').map((clave) => `personal:${clave}` as Permitido) : ['personal'];
}

const seAbreCon = (quienPuede: QuienPuede, entrada: Permitido) =>
  [quienPuede].flat().some((admitido) => ['publico', 'sesion', entrada, entrada.split(':')[0]].includes(admitido));

const clavesDe = (quienPuede: QuienPuede) =>
  [quienPuede]
    .flat()
    .flatMap((admitido) => (admitido.startsWith('personal:') ? admitido.slice('personal:'.length) : []));

/** Tells whether the page hides what needs this permission from those who lack it. */
const distingue = ({ texto }: PaginaLeida, clave: string) =>
  clave.startsWith('dash_')
    ? texto.includes(clave)
    : new RegExp(`(permission(-any)?=|permiso: |has\\()"([\\w,]+,)?${clave}[,"]`).test(texto);

/** Finds the addresses that a request may mean: `*` stands for any part of them. */
const comoFueraPedida = (pedida: string) => new RegExp(`^${pedida.replace(/[.$()]/g, '\\$&').replace(/\*+/g, '.*')}$`);

test('pages ask for no address that nobody answers', () => {
  // Some are put together from their beginning, which stands here too.
  const plano = (direccion: string) => direccion.replace(/^\S+ /, '').replace(/:\w+/g, '*');
  const contestadas = rutas.map(({ direccion }) => plano(direccion));
  const sinContestar = paginas.flatMap(({ path, pide, pideElMarco }) =>
    [...pide, ...pideElMarco]
      .map(plano)
      .filter((pedida) => !contestadas.some((una) => comoFueraPedida(pedida).test(una) || una.startsWith(`${pedida}/`)))
      .map((pedida) => `${path} asks for ${pedida}`),
  );
  expect([...new Set(sinContestar)]).toEqual([]);
});

const SIN_FILA: Partial<Record<Permitido, string>> = { personal: ': has the page a permission, in src/shell/menu?' };

test('whoever can open a page gets what it asks for, or does not see the control that asks', () => {
  const negadas = paginas.flatMap((pagina) =>
    rutas
      .filter(({ direccion }) => pagina.pide.includes(direccion.replace(/:\w+/g, '*')))
      .filter(({ quienPuede }) => !clavesDe(quienPuede).some((clave) => distingue(pagina, clave)))
      .flatMap(({ direccion, quienPuede }) =>
        entradasA(pagina)
          .filter((entrada) => !seAbreCon(quienPuede, entrada))
          .map(
            (entrada) =>
              `${pagina.path} asks for ${direccion}, which is refused to ${entrada}${SIN_FILA[entrada] ?? ''}`,
          ),
      ),
  );
  expect(negadas).toEqual([]);
});

/** Addresses of what menus show to all staff: names of grades, cycles, days off. */
const ESTRUCTURA = /^GET \/api\/(gestion-academica|ciclos-escolares|calendario-escolar|calificaciones\/periodos)\b/;

test('staff and teachers are let in only where one of their pages asks', () => {
  const pedidas = paginas.map((pagina) => ({
    pagina,
    formas: [...new Set([...pagina.pide, ...pagina.pideElMarco])].map(comoFueraPedida),
  }));
  const sobran = rutas.flatMap(({ direccion, quienPuede }) => {
    const piden = pedidas.filter(({ formas }) => formas.some((forma) => forma.test(direccion)));
    if (
      !piden.length ||
      (typeof quienPuede === 'string' && ['publico', 'sesion'].includes(quienPuede)) ||
      ESTRUCTURA.test(direccion)
    )
      return [];
    return [...cuentas]
      .filter(([, cuenta]) => ['personal', 'profesor'].includes(cuenta.portal) && admite(quienPuede, cuenta))
      .filter(([, cuenta]) => !piden.some(({ pagina }) => abre(cuenta, pagina)))
      .map(([usuario]) => `${direccion} lets in ${usuario}, who has no page for it`);
  });
  expect(sobran).toEqual([]);
});

test('what anybody may ask for belongs to signing in, to the app, to the own account, to checking certificates or to Velmar', () => {
  const abiertas = rutas.filter(({ quienPuede }) => quienPuede === 'publico' || quienPuede === 'sesion');
  const suyas =
    /\/api\/(v2\/auth|auth|auth-\w+|login|logout|tenants|curso|leads|velmar|tutor-registro|app-version|user|notifications|v1\/events)\b|^GET \/(version.json|descargas\/|verificar-certificado$|v1\/create-qr-code\/$)/;
  expect(abiertas.map(({ direccion }) => direccion).filter((direccion) => !suyas.test(direccion))).toEqual([]);
});
