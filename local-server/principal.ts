import { parseArgs } from 'node:util';
import { iniciar, type ServidorLocal } from './arranque';
import { ENTRADAS } from './entradas';
import type { Portal } from './modelo/tipos';
import { DEMOSTRACION } from './tienda/velmar/demostracion';

function presentar({ url, origen, origenVelmar, escuelas, curso, clave, bandeja }: ServidorLocal) {
  bandeja.alEnviar = ({ para, asunto, texto }) => console.log(`To ${para}: ${asunto}. ${texto}`);
  const cuentas = escuelas.principal.cuentas.filter(({ muestra }) => muestra);
  const lineas = Object.entries(ENTRADAS).flatMap(([portal, { nombre, pagina }]) => [
    '',
    `${nombre.padEnd(11)}${url(portal as Portal, pagina)}`,
    ...cuentas
      .filter((cuenta) => cuenta.portal === portal)
      .map(({ usuario, muestra }) => `  ${usuario.padEnd(20)}${muestra}`),
  ]);
  lineas.push(
    '',
    `${'Course'.padEnd(11)}${origen}/brivanta/`,
    ...[...curso.participantes.values()].map(({ email, muestra }) => `  ${email.padEnd(24)}${muestra}`),
  );
  console.log(`
Tesmor is ready. Every account has the password ${clave}
${lineas.join('\n')}

${'Velmar'.padEnd(11)}${url('alumno', '/velmar/')} or ${origenVelmar}
  ${DEMOSTRACION.email}  a student with a month of plans

What schools see before they use it: ${origen}/conocenos.html
Codes, e-mails and messages that the school sends: ${origen}/__local/
What new staff screens are copied from, for who is signed in: ${url('personal', '/admin/modelo/alumnos.html')}
Put /__local/simular/telefono, escritorio or navegador after any host: your browser plays the phone app, the Windows app
or itself. The console then has telefonoSimulado and escritorioSimulado.
Ctrl+C ends it.
`);
}

async function principal() {
  const { values } = parseArgs({
    options: {
      puerto: { type: 'string', default: '8090' },
      clave: { type: 'string' },
      semilla: { type: 'string' },
      pruebas: { type: 'boolean' },
    },
  });
  if (!/^\d+$/.test(values.puerto)) throw new Error(`--puerto takes a number, not "${values.puerto}"`);
  presentar(await iniciar({ ...values, puerto: Number(values.puerto) }));
}

principal().catch((error: Error) => {
  console.error(error.message);
  process.exit(1);
});
