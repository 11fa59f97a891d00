import { esTelefono } from '../../../src/runtime/formato/telefono';
import { exigirLibre } from '../../acceso/cuentas';
import { cambiarConPin, enviarPin, exigirClaveParaCorreo } from '../../acceso/pin';
import type { Area } from '../../area';
import { datos, exito } from '../../respuestas';
import { solicitarBaja } from '../../tienda/personas/bajas';
import { vistaFichaDocente } from '../../vistas/profesor/jornada';
import { esCorreo, exigir, textoDe } from '../leer';

export const cuentaDocente: Area = (escuela) => {
  const { ruta, tienda, codigos } = escuela;
  ruta('GET', '/api/profesor-asistencia/perfil', 'profesor', ({ quien }) =>
    datos(vistaFichaDocente(tienda, quien.persona)),
  );

  ruta('PUT', '/api/profesor-asistencia/perfil', 'profesor', ({ quien, cuerpo }) => {
    const [Correo, Telefono] = [textoDe(cuerpo.correo), textoDe(cuerpo.telefono)];
    exigir(!Correo || esCorreo(Correo), 'El correo electrónico no es válido.');
    exigir(
      !Telefono || Telefono === quien.persona.Telefono || esTelefono(Telefono),
      'El teléfono debe tener 10 dígitos.',
    );
    exigirClaveParaCorreo(escuela, quien, Correo, cuerpo);
    exigirLibre(tienda, 'profesor', quien, Correo);
    Object.assign(quien.persona, { Correo, Telefono, domicilio: textoDe(cuerpo.domicilio) });
    return exito('Tus datos de contacto fueron actualizados.');
  });

  ruta('POST', '/api/auth-profesor/solicitar-pin-password', 'profesor', ({ quien }) => {
    exigir(quien.persona.Correo, 'Tu cuenta no tiene un correo registrado.');
    return exito(`Enviamos un PIN de seguridad a ${enviarPin(codigos, quien)}.`);
  });
  ruta('POST', '/api/auth-profesor/cambiar-password', 'profesor', (pedida) => {
    cambiarConPin(escuela, pedida.quien, pedida);
    return exito('Tu contraseña fue actualizada.');
  });

  ruta('POST', '/api/auth-profesor/solicitar-baja', 'profesor', ({ quien, cuerpo }) => {
    solicitarBaja(tienda, quien, textoDe(cuerpo.motivo));
    return exito('Tu solicitud fue turnada a la administración del plantel, que te contactará para confirmarla.');
  });
};
