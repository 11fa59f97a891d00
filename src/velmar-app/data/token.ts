// Velmar's own session: no portal has it, and it opens none.
export const TOKEN_KEY = 'tesmor_velmar_jwt';

export function readStoredToken(): string | null {
  try {
    return localStorage.getItem(TOKEN_KEY);
  } catch {
    return null;
  }
}

export function storeToken(token: string | null | undefined): void {
  try {
    if (token) localStorage.setItem(TOKEN_KEY, token);
    else localStorage.removeItem(TOKEN_KEY);
  } catch (error) {
    console.warn('[Velmar] El navegador no guarda la sesión:', error);
  }
}
