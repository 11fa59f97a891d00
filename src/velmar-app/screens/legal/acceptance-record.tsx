import type { TermsAcceptance } from '../../engine/planning-records';
import { Facts } from '../comun/facts';

interface AcceptanceRecordProps {
  acceptance: TermsAcceptance | null | undefined;
  /** The internet address from which somebody would accept now. */
  address: string;
}

/** Shows what is kept of somebody's consent, or will be. */
export const AcceptanceRecord = ({ acceptance, address }: AcceptanceRecordProps) => (
  <section class="space-y-3 rounded-control bg-sunken p-4 text-sm">
    <h2>Bitácora de auditoría legal en TesmorLeads</h2>
    <span class="tesmor-badge is-info">Versión 1.1 Vigente</span>
    {acceptance ? (
      <>
        <Facts
          of={[
            ['Nombre registrado', acceptance.nombre],
            ['Correo electrónico', acceptance.correo],
            ['Fecha y hora de aceptación', `${acceptance.fechaAceptacion} · ${acceptance.horaAceptacion}`],
            ['Dirección IP registrada en constancia', acceptance.direccionIp],
          ]}
        />
        <p class="text-xs text-ink-2">
          Folio #{acceptance.idAceptacion} · {acceptance.metodoAceptacion}
        </p>
      </>
    ) : (
      <p>
        Al aceptar los términos y condiciones, se guardará en <strong>TesmorLeads</strong> tu{' '}
        <strong>correo electrónico</strong>, <strong>nombre</strong>, <strong>fecha</strong>,{' '}
        <strong>hora exacta</strong> y <strong>dirección IP actual</strong> ({address}).
      </p>
    )}
  </section>
);
