// Runs in the head of the messages' page, which leads to the inbox where its address names no guardian.
if (!new URLSearchParams(location.search).get('tutorId')) {
  window.stop();
  location.replace('/profesor/notificaciones.html');
}
