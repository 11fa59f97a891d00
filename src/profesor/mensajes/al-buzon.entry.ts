// Written into the head of the messages' page, whose address leads to the inbox: nothing of the page itself is read.
window.stop();
location.replace('/profesor/notificaciones.html');
