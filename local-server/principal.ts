import { parseArgs } from 'node:util';
import { iniciar } from './arranque';

const { values } = parseArgs({ options: { puerto: { type: 'string', default: '8090' } } });

iniciar({ puerto: Number(values.puerto) }).then(
  ({ url }) =>
    console.log(`
Tesmor está listo:

  personal    ${url('personal')}
  profesores  ${url('docente', '/profesor/login.html')}
  alumnos     ${url('alumno', '/alumnos/login.html')}
  tutores     ${url('tutor', '/tutor/login.html')}

Ctrl+C lo termina.
`),
  (error: Error) => {
    console.error(error.message);
    process.exit(1);
  },
);
