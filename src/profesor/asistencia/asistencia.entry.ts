location.replace('/profesor/pase-lista.html');
