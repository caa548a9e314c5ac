from eggs import scene

scene.draw('night')
