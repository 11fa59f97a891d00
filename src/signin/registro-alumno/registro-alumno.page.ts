import { html } from '../../pages/html';
import { OBLIGATORIO } from '../comun/obligatorio';
import { paginaDeRegistro, volverALaEntrada } from '../comun/registro/marcado';

export default paginaDeRegistro({
  path: '/alumnos/registro.html',
  title: 'Activa tu cuenta de alumno — Tesmor',
  portal: 'alumno',
  script: '/js/registro-alumno.js',
  regreso: volverALaEntrada('/?mode=alumno'),
  textos: {
    titulo: 'Activa tu cuenta de alumno',
    pasos: { buscar: 'Identifícate', hecho: 'Identificado', activar: 'Contacto y activación' },
    busqueda: {
      etiqueta: 'Ingresa tu CURP o tu nombre completo',
      ejemplo: 'PEIV0805… o Valeria Pérez',
      ayuda: 'Escribe al menos 3 letras de tu nombre o los 18 caracteres de tu CURP.',
    },
    curp: 'Tu CURP',
    guia: {
      abrir: '¿Olvidaste tu CURP?',
      titulo: 'Guía rápida para consultar o armar tu CURP',
      explicacion: html`Tu CURP consta de <strong>18 caracteres</strong> y se forma automáticamente con tus datos personales:`,
    },
    pista: 'Comienza escribiendo para localizar tu matrícula activa en el plantel.',
    nadie: [
      'No encontramos ningún alumno activo con esos datos.',
      'Verifica tu ortografía o acude a Control Escolar si eres de nuevo ingreso.',
    ],
    elegido: 'Estudiante activo verificado',
    clave: {
      titulo: 'Tu contraseña oficial de acceso es tu CURP',
      explicacion: html`Para que nunca la olvides, ingresarás con tu <strong>correo</strong> o <strong>teléfono</strong> y tu <strong>CURP oficial</strong> como contraseña.`,
      etiqueta: 'Tu CURP:',
      nota: '💡 Si deseas cambiarla más adelante, podrás hacerlo dentro de tu portal con un PIN a tu correo.',
    },
  },
  formulario: (clave) => html`
<form id="form-contacto" class="mt-4 grid gap-4">
<div class="tesmor-field">
<label for="email">Tu correo electrónico${OBLIGATORIO}</label>
<input id="email" type="email" class="tesmor-input" placeholder="nombre@ejemplo.com" autocomplete="email" required>
</div>
<div class="tesmor-field">
<label for="telefono">Número de teléfono celular (WhatsApp)${OBLIGATORIO}</label>
<input id="telefono" type="tel" class="tesmor-input num" placeholder="10 dígitos, ej. 5512345678" inputmode="numeric" autocomplete="tel-national" required>
</div>
${clave}
<button id="activar" class="tesmor-btn is-primary is-big">Activar mi cuenta y acceder</button>
</form>`,
});
