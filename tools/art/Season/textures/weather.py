"""What one sees through the panes of the greenhouse."""
import pictures
from greenhouse.scene import WEATHER, weather


def draw(season, evening):
    return lambda: weather(season, evening).text(1440, 960, (-720, 0, 720, 960))


pictures.write(
    {f'{season}-{time}': draw(season, time == 'evening') for season in WEATHER for time in ('day', 'evening')}
)
