"""The greenhouse from outside, with the flowers that grow in it."""
import pictures
from greenhouse import flowers
from greenhouse.scene import WEATHER, banner
from greenhouse.kinds import FLOWERS, GARDENS


def draw(season, evening):
    def plant(kind):
        return flowers.get_still(kind, without=('shade', *flowers.GLOWS))

    return lambda: banner(season, evening, plant, FLOWERS[GARDENS[season]]).text(1323, 560, (-472.5, 0, 472.5, 400))


pictures.write(
    {f'{season}-{time}': draw(season, time == 'evening') for season in WEATHER for time in ('day', 'evening')}
)
