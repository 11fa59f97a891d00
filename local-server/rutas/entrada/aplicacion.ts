import type { Area } from '../../area';

const INSTALADA = { versionCode: 31, versionName: '1.0.23' };
const ARCHIVO = 'tesmor-v1.0.24.apk';
/** An archive without files, in the installer's place. */
const INSTALADOR = Buffer.concat([Buffer.from('PK\u0005\u0006'), Buffer.alloc(18)]);

/** The phone app: the version that is installed, the one that can be had, and its installer. */
export const aplicacion: Area = ({ ruta }) => {
  ruta('GET', '/version.json', 'publico', () => INSTALADA);
  ruta('GET', '/api/app-version', 'publico', ({ peticion }) => ({
    success: true,
    latestVersionCode: 32,
    latestVersionName: '1.0.24',
    downloadUrl: `${peticion.protocol}://${peticion.host}/descargas/${ARCHIVO}`,
    fileName: ARCHIVO,
    fileSize: '22 bytes',
    releaseNotes: ['Pase de lista más rápido', 'Credencial digital sin conexión'],
  }));
  ruta('GET', '/descargas/:archivo', 'publico', ({ respuesta }) =>
    respuesta.type('application/vnd.android.package-archive').send(INSTALADOR),
  );
};
