interface CredencialDeClave {
  id: string;
  password: string;
  name: string;
}

declare global {
  interface Window {
    /** Missing in some browsers, which offer to keep passwords by themselves. */
    PasswordCredential?: new (
      datos: CredencialDeClave,
    ) => Credential;
  }
}

/** Offers the password to the browser's own store, for the next time. */
export async function ofrecerClave(datos: CredencialDeClave): Promise<void> {
  if (!window.PasswordCredential || !datos.password) return;
  try {
    await navigator.credentials.store(new window.PasswordCredential(datos));
  } catch (error) {
    console.debug('[AUTH] El navegador no guardó la contraseña:', error);
  }
}
