import { campo, seccion } from '../../../pages/campo';
import { fichaLateral } from '../../../pages/ficha';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { campoDeClase } from '../clase';
import { PARTES } from '../partes';

export const ficha = fichaLateral({
  id: 'student-modal',
  titulo: 'Agregar nuevo alumno',
  campos: [
    seccion('Datos del Alumno', [
      campo({
        id: 'nro-control',
        nombre: 'control',
        etiqueta: 'No. Control',
        ayuda:
          'Después no se cambia. Si está mal, elimina al alumno y agrégalo de nuevo: conserva todo, y vuelve a activar su cuenta.',
        ancho: 'medio',
        atributos: html`required maxlength="15" placeholder="Ej. A12345678"`,
      }),
      campo({
        id: 'curp',
        etiqueta: 'CURP Alumno',
        ayuda:
          'Es el usuario y la contraseña de su primer acceso, y del de su familia. Si el alumno perdió su contraseña y su correo, o alguien más activó su cuenta, elimínalo y agrégalo de nuevo: conserva todo, y podrá activarla con su CURP.',
        ancho: 'medio',
        atributos: html`required minlength="18" maxlength="18" placeholder="CURP de 18 caracteres"`,
      }),
      campo({
        id: 'nombre-completo',
        nombre: 'nombreDeLista',
        etiqueta: 'Nombre Completo (Apellido Paterno, Materno y Nombres)',
        ayuda: 'Formato: APELLIDO PATERNO APELLIDO MATERNO NOMBRE(S)',
        atributos: html`required placeholder="Ej. GARCÍA LÓPEZ MARÍA FERNANDA"`,
      }),
      campo({
        id: 'sexo',
        etiqueta: 'Sexo',
        ancho: 'medio',
        opciones: [
          ['', 'Seleccione...'],
          ['H', 'Hombre'],
          ['M', 'Mujer'],
        ],
        atributos: html`required`,
      }),
      campo({ id: 'domicilio', etiqueta: 'Domicilio', atributos: html`placeholder="Calle, Número, Colonia"` }),
    ]),
    seccion(
      'Información Académica',
      campoDeClase({
        id: 'modal-*',
        grado: ['Grado', 'Seleccione grado...'],
        grupo: ['Grupo', 'Seleccione grupo...'],
        turno: ['Turno', 'Seleccione turno...'],
        obligatorios: PARTES,
      }),
    ),
    seccion('Datos del Tutor', [
      campo({
        id: 'tutor-nombre',
        nombre: 'tutorNombre',
        etiqueta: 'Nombre(s)',
        atributos: html`placeholder="Ej. ROSA MARÍA"`,
      }),
      campo({ id: 'tutor-ap-paterno', nombre: 'tutorApPaterno', etiqueta: 'Apellido Paterno', ancho: 'medio' }),
      campo({ id: 'tutor-ap-materno', nombre: 'tutorApMaterno', etiqueta: 'Apellido Materno', ancho: 'medio' }),
      campo({
        id: 'tutor-curp',
        nombre: 'tutorCurp',
        etiqueta: 'CURP Tutor',
        ancho: 'medio',
        atributos: html`minlength="18" maxlength="18"`,
      }),
      campo({
        id: 'tutor-telefono',
        nombre: 'tutorTelefono',
        etiqueta: 'Teléfono (Celular)',
        ancho: 'medio',
        atributos: html`type="tel" title="Escribe sus 10 dígitos; si es de otro país, empieza con + y su clave." placeholder="10 dígitos"`,
      }),
      campo({
        id: 'tutor-email',
        nombre: 'tutorEmail',
        etiqueta: 'Correo Electrónico',
        atributos: html`type="email" placeholder="nombre@ejemplo.com"`,
      }),
    ]),
  ],
});

export const reasignacion = fichaLateral({
  id: 'modal-reasignar-huerfano',
  titulo: 'Reasignar alumno huérfano',
  guardar: 'Reasignar y activar',
  campos: [
    html`
<p class="text-ink-2">Asigna un nuevo grado, grupo y turno para reactivar el expediente</p>
<p class="tesmor-notice is-bad my-4">${icono('warning')}<span class="wrap-anywhere"><strong id="reasignar-alumno-nombre" class="block"></strong><span id="reasignar-alumno-control"></span></span></p>`,
    seccion(
      'Nueva clase',
      campoDeClase({
        id: 'reasignar-*',
        grado: ['Grado destino', 'Selecciona grado...'],
        grupo: ['Grupo destino', 'Selecciona grupo...'],
        turno: ['Turno destino', 'Selecciona turno...'],
        obligatorios: PARTES,
      }),
    ),
  ],
});
