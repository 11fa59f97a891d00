// The assistant, as every portal has it. Its drawer comes when somebody first wants it.
import { conModulo } from '../../runtime/con-modulo';

const isOpen = () => document.querySelector('#tesmor-chat-panel.open') !== null;
const open = conModulo(
  () => import('./cajon'),
  ({ abrir }) => abrir(),
);
const close = () => {
  if (isOpen()) document.getElementById('chat-close-btn')?.click();
};

window.TesmorChatAssistant = { open, close, toggle: () => (isOpen() ? close() : open()), isOpen };
