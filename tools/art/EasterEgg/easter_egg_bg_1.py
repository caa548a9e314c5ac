from eggs import scene

scene.draw('kitchen')
