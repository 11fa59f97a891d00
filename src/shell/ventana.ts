import type { TesmorLayout } from './arranque/arranque';
import type { Permisos } from './permisos/permisos';

/** A drawer that a script of its own brings. Teachers' copilot first waits for its start. */
interface Cajon {
  open(): void | Promise<void>;
  close(): void | Promise<void>;
  toggle(): void | Promise<void>;
  isOpen(): boolean;
}

/** Names that the staff's and teachers' frame keeps on `window`, for its other copies, other frames and the screens. */
export interface VentanaDelMarco {
  TesmorLayout?: TesmorLayout;
  openTesmorChatDrawer?: () => void;
  /** Missing until the server has said what the person may use, and for good when it does not. */
  TesmorPermissions?: Permisos;
  /** Missing for people who may use everything. */
  TesmorEnforcePermissions?: () => void;
  TesmorChatAssistant?: Cajon;
  TesmorCopilotoProfesor?: Cajon;
  initCopilotoProfesor?: () => Promise<void>;
  /** Counts the staff's unread notices anew. On their pages. */
  updateAdminNotificationBadge?: () => Promise<void>;

  /** Closes the roll call's camera scanner and lets go of the camera. */
  cerrarEscanerCamaraModal?: () => void;
  /** Runs before the frame's own answer to the phone's back button; a true answer is the whole answer. */
  _tesmorCustomBackHandler?: () => unknown;
  /** Runs before a sign-out that the person has confirmed. Where it gives false, they stay. */
  _tesmorAntesDeSalir?: () => Promise<boolean>;
  /** Takes people whose session has ended to the way in, in place of the frame. On staff pages. */
  _tesmorSinSesion?: () => void;

  // Set by whichever frame has loaded or bound the thing: the others then leave it.
  _tesmorBridgeLoaded?: boolean;
  _tesmorChatAssistantStarted?: boolean;
  _tesmorCopilotoProfesorLoaded?: boolean;
  _tesmorDesktopLoaded?: boolean;
  _tesmorHeaderChatListenerBound?: boolean;
  _tesmorLayoutCommonLoaded?: boolean;
  _tesmorMessagesLoaded?: boolean;
  _tesmorUpdaterLoaded?: boolean;
  _tesmorUserDropdownGlobalBound?: boolean;
  _tesmorUtilsLoaded?: boolean;
}
