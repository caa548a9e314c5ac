from eggs import scene

scene.draw('rain')
