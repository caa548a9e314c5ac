from eggs import scene

scene.draw('meadow')
