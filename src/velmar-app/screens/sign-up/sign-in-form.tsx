import { CORREO_DE_SOPORTE } from '../../../runtime/ajustes';
import { type Credentials, login } from '../../data/api/account';
import type { UserProfile } from '../../engine/planning-records';
import { Outcome } from '../comun/outcome';
import { TextField } from './text-field';
import type { Sending } from './use-sending';

interface SignInFormProps {
  credentials: Credentials;
  onChange(typed: Partial<Credentials>): void;
  sending: Sending;
  onAuthenticated(user: UserProfile): void;
}

export const SignInForm = ({
  credentials: { email, password },
  onChange,
  sending: { isBusy, problem, sending },
  onAuthenticated,
}: SignInFormProps) => (
  <form
    class="space-y-4"
    onSubmit={sending(
      async () => onAuthenticated((await login({ email: email.trim(), password })).data),
      'Verifica tus credenciales de acceso.',
    )}
  >
    <Outcome text={problem} />
    <TextField
      label="Correo electrónico"
      type="email"
      autocomplete="username"
      value={email}
      onText={(typed) => onChange({ email: typed })}
    />
    <TextField
      label="Contraseña"
      type="password"
      autocomplete="current-password"
      placeholder="Tu contraseña"
      value={password}
      onText={(typed) => onChange({ password: typed })}
    />
    <button type="submit" class="tesmor-btn is-primary is-big w-full" disabled={isBusy}>
      {isBusy ? 'Ingresando...' : 'Entrar a mi calendario Velmar'}
    </button>
    <p class="text-center text-sm text-ink-2">
      ¿Olvidaste tu contraseña? Escribe a{' '}
      <a class="tesmor-link wrap-anywhere" href={`mailto:${CORREO_DE_SOPORTE}`}>
        {CORREO_DE_SOPORTE}
      </a>
      .
    </p>
  </form>
);
