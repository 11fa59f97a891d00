// Runs in the head of the messages' page. Without a guardian in its address the page is not loaded: it leads to the inbox.
if (!new URLSearchParams(location.search).get('tutorId')) {
  window.stop();
  location.replace('/profesor/notificaciones.html');
}
