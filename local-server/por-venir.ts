/** Pages that menus, links and sign-in lead to and that nobody has built yet, by what they belong to. */
const POR_VENIR: Record<string, string[]> = {};

export const PAGINAS_POR_VENIR: ReadonlySet<string> = new Set(Object.values(POR_VENIR).flat());
