/** Permissions of the signed-in person's role, as the server says them. */
export class Permisos {
  constructor(
    readonly roleId: string | number | undefined,
    readonly permissions: Record<string, unknown>,
  ) {}

  get todos(): boolean {
    return this.permissions._allAccess === true;
  }

  has(clave: string): boolean {
    return this.todos || this.permissions[clave] === true;
  }

  /** Whether one of these keys, parted by commas, is allowed. Without a key everybody is. */
  hasAlguno(claves: string): boolean {
    return claves === '' || claves.split(',').some((clave) => this.has(clave.trim()));
  }
}
