import { campo } from '../../../pages/campo';
import { fichaLateral } from '../../../pages/ficha';
import { barraDeFiltros, buscador, desplegable, filtroRapido, masFiltros } from '../../../pages/filtros';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { claveConOjo } from '../../../signin/comun/clave/con-ojo';
import { tarjetaDeLista } from '../../comun/tarjeta';

const filtros = barraDeFiltros('filtros-usuarios', [
  filtroRapido({
    nombre: 'estado',
    leyenda: 'Estado de la cuenta',
    opciones: [
      ['activos', 'Solo activos'],
      ['inactivos', 'Solo inactivos'],
      ['', 'Todos los estados'],
    ],
  }),
  buscador({ nombre: 'buscar', id: 'buscar-usuario', ejemplo: 'Buscar por nombre, correo o usuario...' }),
  masFiltros([desplegable({ nombre: 'rol', id: 'filtro-rol', todos: 'Todos los roles' })]),
]);

export const usuarios = tarjetaDeLista({
  titulo: 'Administración de usuarios',
  texto: 'Gestión de cuentas institucionales, accesos y roles del sistema',
  botones: html`<div class="flex flex-wrap items-center gap-3 narrow:grow narrow:justify-between"><span id="cuantos-usuarios" class="tesmor-badge" role="status">0 usuarios</span>
<button type="button" id="agregar-usuario" class="tesmor-btn is-primary">${icono('person_add')}Agregar usuario</button></div>`,
  contenido: html`${filtros}
<div id="usuarios" data-cargando="Cargando usuarios..."></div>`,
});

const contrasena = html`
<div class="tesmor-field"><label for="cuenta-password">Contraseña</label>${claveConOjo({
  id: 'cuenta-password',
  ejemplo: '',
  atributos: html`name="password" autocomplete="new-password" aria-describedby="cuenta-password-ayuda cuenta-password-error"`,
  idOjo: 'ver-contrasena',
})}<p id="cuenta-password-ayuda" class="hint empty:hidden"></p><p id="cuenta-password-error" class="error"></p></div>`;

export const fichaDeCuenta = fichaLateral({
  id: 'cuenta',
  titulo: 'Agregar usuario',
  guardar: 'Guardar',
  campos: [
    html`<div class="grid gap-4">${[
      campo({
        id: 'cuenta-nombre',
        nombre: 'nombreCompleto',
        etiqueta: 'Nombre completo',
        atributos: html`required autocomplete="off"`,
      }),
      campo({
        id: 'cuenta-usuario',
        nombre: 'nombreUsuario',
        etiqueta: 'Nombre de usuario',
        atributos: html`required maxlength="150" autocomplete="off" autocapitalize="none" autocorrect="off" spellcheck="false"`,
      }),
      campo({
        id: 'cuenta-correo',
        nombre: 'correo',
        etiqueta: 'Correo electrónico (Opcional)',
        atributos: html`type="email" maxlength="200" autocomplete="off"`,
      }),
      contrasena,
      campo({
        id: 'cuenta-rol',
        nombre: 'rol',
        etiqueta: 'Rol',
        opciones: [['', 'Seleccionar rol']],
        atributos: html`required`,
      }),
    ]}</div>`,
  ],
});
