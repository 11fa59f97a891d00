import { parseArgs } from 'node:util';
import { iniciar, type ServidorLocal } from './arranque';
import type { Portal } from './modelo/tipos';

const ENTRADAS: [Portal, string, string][] = [
  ['personal', 'Staff', '/'],
  ['profesor', 'Teachers', '/profesor/login.html'],
  ['alumno', 'Students', '/alumnos/login.html'],
  ['tutor', 'Guardians', '/tutor/login.html'],
];

function presentar({ url, origen, escuelas, clave }: ServidorLocal) {
  const cuentas = escuelas.tienda('orvic318')?.cuentas.filter(({ muestra }) => muestra) ?? [];
  const lineas = ENTRADAS.flatMap(([portal, nombre, camino]) => [
    '',
    `${nombre.padEnd(11)}${url(portal, camino)}`,
    ...cuentas
      .filter((cuenta) => cuenta.portal === portal)
      .map(({ usuario, muestra }) => `  ${usuario.padEnd(20)}${muestra}`),
  ]);
  console.log(`
Tesmor is ready. Every account has the password ${clave}
${lineas.join('\n')}

Codes, e-mails and messages that the school sends: ${origen}/__local/
Put /__local/simular/telefono, escritorio or navegador after any host: your browser plays the phone app, the Windows app
or itself. The console then has telefonoSimulado and escritorioSimulado.
Ctrl+C ends it.
`);
}

const { values } = parseArgs({
  options: {
    puerto: { type: 'string', default: '8090' },
    clave: { type: 'string' },
    semilla: { type: 'string' },
    pruebas: { type: 'boolean' },
  },
});

iniciar({ ...values, puerto: Number(values.puerto) }).then(presentar, (error: Error) => {
  console.error(error.message);
  process.exit(1);
});
