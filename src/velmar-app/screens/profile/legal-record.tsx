/*
 * Shows the user's recorded acceptance of the legal texts, or a button to register one, and opens
 * those texts in a modal. The record is read from `user` and not copied into state, so a new
 * acceptance appears once the parent passes the updated profile back.
 */
import { useState } from 'preact/hooks';
import type { UserProfile } from '../../engine/planning-records';
import { Facts } from '../comun/facts';
import { LegalModal, withAcceptance } from '../legal/legal-modal';
import type { LegalTab } from '../legal/texts';

/**
 * Pairs each modal tab with its button label; the buttons appear in this order.
 */
const TEXTS: [LegalTab, string][] = [
  ['aviso', 'Aviso de privacidad'],
  ['politicas', 'Políticas de privacidad'],
  ['terminos', 'Términos y condiciones'],
];

interface LegalRecordProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
  onShowAll(): void;
}

export function LegalRecord({ user, onUser, onShowAll }: LegalRecordProps) {
  // Serves both as the open flag and as the tab to start on: null means no modal. The register
  // button sets it to `terminos`, so it opens the same modal as the button for the terms.
  const [reading, setReading] = useState<LegalTab | null>(null);
  const { aceptacionTerminos: acceptance } = user;
  return (
    <section class="tesmor-card space-y-4 p-5">
      <span class="tesmor-badge">Privacidad y términos · TesmorLeads</span>
      <h2 class="text-lg">Privacidad, términos y constancia legal de aceptación</h2>
      <div class="flex flex-wrap gap-2">
        <button type="button" class="tesmor-btn" onClick={onShowAll}>
          Privacidad y términos
        </button>
        {TEXTS.map(([tab, label]) => (
          <button key={tab} type="button" class="tesmor-btn" onClick={() => setReading(tab)}>
            {label}
          </button>
        ))}
      </div>
      {acceptance ? (
        <Facts
          of={[
            ['Nombre registrado', acceptance.nombre],
            ['Correo electrónico', acceptance.correo],
            ['Fecha y hora exacta', `${acceptance.fechaAceptacion} · ${acceptance.horaAceptacion}`],
            ['Dirección IP de aceptación', acceptance.direccionIp],
            ['Versión aceptada', `v${acceptance.versionTerminos} (Activa)`],
          ]}
        />
      ) : (
        <>
          <p class="text-sm text-ink-2">
            Consulta o actualiza tu constancia digital de aceptación en la base de datos TesmorLeads.
          </p>
          <button type="button" class="tesmor-btn is-primary" onClick={() => setReading('terminos')}>
            Registrar aceptación ahora
          </button>
        </>
      )}
      {reading && (
        <LegalModal
          tabInicial={reading}
          aceptacionActual={acceptance}
          nombreUsuario={user.nombre}
          emailUsuario={user.email}
          onCerrar={() => setReading(null)}
          onAceptarTerminos={(accepted) => {
            // The modal may call back without an acceptance. The profile is then left alone, but
            // the modal closes in either case.
            if (accepted) onUser(withAcceptance(user, accepted));
            setReading(null);
          }}
        />
      )}
    </section>
  );
}
