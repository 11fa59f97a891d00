/** What the signed-in person's role may use, as the server says it. */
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

  /** Menu entries name several keys, parted by commas: any one of them is enough, and none is needed without a key. */
  hasAlguno(claves: string): boolean {
    return claves === '' || claves.split(',').some((clave) => this.has(clave.trim()));
  }
}
