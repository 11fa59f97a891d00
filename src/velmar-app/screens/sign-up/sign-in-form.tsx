import { useState } from 'preact/hooks';
import { login } from '../../data/api/account';
import type { UserProfile } from '../../data/planning-records';

interface SignInFormProps {
  email: string;
  onAuthenticated(user: UserProfile): void;
}

export function SignInForm({ email: initialEmail, onAuthenticated }: SignInFormProps) {
  const [email, setEmail] = useState(initialEmail);
  const [password, setPassword] = useState('');
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState('');

  const submit = async (event: Event) => {
    event.preventDefault();
    if (isBusy) return;
    setError('');
    setBusy(true);
    try {
      onAuthenticated((await login({ email: email.trim(), password })).data);
    } catch (failure) {
      setError((failure as Error).message || 'Verifica tus credenciales de acceso.');
    } finally {
      setBusy(false);
    }
  };

  return (
    <form class="space-y-4" onSubmit={submit}>
      {error && (
        <p class="tesmor-notice is-bad" role="alert">
          {error}
        </p>
      )}
      <label class="tesmor-field">
        <span class="label">Correo electrónico</span>
        <input
          class="tesmor-input"
          type="email"
          autocomplete="username"
          required
          value={email}
          onInput={({ currentTarget }) => setEmail(currentTarget.value)}
        />
      </label>
      <label class="tesmor-field">
        <span class="label">Contraseña</span>
        <input
          class="tesmor-input"
          type="password"
          autocomplete="current-password"
          placeholder="Tu contraseña"
          required
          value={password}
          onInput={({ currentTarget }) => setPassword(currentTarget.value)}
        />
      </label>
      <button type="submit" class="tesmor-btn is-primary is-big w-full" disabled={isBusy}>
        {isBusy ? 'Ingresando...' : 'Entrar a mi calendario Velmar'}
      </button>
    </form>
  );
}
