"""Writes the tables of the garden game. It has four seasons a year, in which two kinds of gardens
alternate."""
import datetime
import json

import files
from greenhouse import kinds

FIRST_YEAR, LAST_YEAR = 2025, 2060
# number of the last season that lasts a whole quarter; season 10 and later ones begin a month before the
# quarter
LAST_OF_QUARTERS = 8

# Nutrients that a flower needs for each phase. A picture brings 10, so a flower takes about twenty pictures;
# the present of the first day is enough for its first phase. Nutrients that are left count for the next
# season. One picture every evening should bring all flowers of a season into bloom, with little to spare.
EXP = [10, 40, 65, 95]
SPECIAL_EXP = [10, 150, 200, 250]
NORMAL_REWARDS = ['0', 'Hint_1', 'Hint_1', 'Hint_2']
SPECIAL_REWARDS = ['0', 'Hint_1', 'Bucket_1', 'VideoToken_1']
SEASON_REWARDS = ['Hint_2', 'Bucket_1', 'VideoToken_1', 'Hint_3', 'VideoToken_2']

DAY = 24
# Hours from the first visit to the garden until the seed of each flower is available.
UNLOCK_HOURS = [0, 1 * DAY, 3 * DAY, 6 * DAY, 9 * DAY]
# Like UNLOCK_HOURS, but for players who first open the garden in the last four weeks of a season. The hours
# count from the beginning of these weeks.
LATE_UNLOCK_HOURS = [0, 12, 24, 36, 48]

PICTURES = {  # pictures of spring and summer; winter and autumn have their own
    'Sunflower': 'garden-sunflower',
    'Poppy': 'poppy',
    'Daisy': 'garden-daisy',
    'Lavender': 'lavender',
    'Morningglory': 'morning-glory',
    'Tulip': 'garden-tulip',
    'Lily': 'lily',
    'Rose': 'garden-rose',
    'Bluebell': 'bluebell',
    'Wisteria': 'wisteria',
    'Paradise': 'bird-of-paradise',
    'Heartdrop': 'heartdrop',
    'Lantern': 'lantern-flower',
}
NAMES = {  # shown names of kinds whose own name isn't suitable
    'Morningglory': 'Morning glory',
    'Paradise': 'Bird of paradise',
    'Heartdrop': 'Bleeding heart',
    'Lantern': 'Lantern flower',
}


def get_start(number):
    """Returns the first day of a season. The sample server uses the same rule."""
    month = (number - 1) * 3 - (number > LAST_OF_QUARTERS + 1)
    return datetime.date(FIRST_YEAR + month // 12, month % 12 + 1, 1)


class Season:
    def __init__(self, number):
        self.number = number
        self.name = list(kinds.GARDENS)[(number - 1) % 4]
        self.kinds = kinds.FLOWERS[kinds.GARDENS[self.name]]
        self.flowers = [number * 10 + i for i in range(1, len(self.kinds) + 1)]

    def at_start(self):
        """Returns the time at which the garden opens: one week after the season has started."""
        return write_time(get_start(self.number) + datetime.timedelta(days=7))

    def at(self, days_before_end, hour=0, minute=0):
        """Returns a time near the end of the season, a number of days before its last day."""
        return write_time(
            get_start(self.number + 1) - datetime.timedelta(days=days_before_end + 1), hour, minute
        )


def write_time(day, hour=0, minute=0):
    return f'{day.year},{day.month},{day.day},{hour},{minute},0'


SEASONS = [Season(number) for number in range(1, (LAST_YEAR - FIRST_YEAR + 1) * 4 + 2)]


def make_seasons():
    return [
        {
            'Id': season.number,
            'Title': f'{season.name.capitalize()} garden',
            'StartTime': season.at_start(),
            'ValidEndTime': season.at(0, 12),
            'EndTipTime': season.at(2),
            'EndTime': season.at(0, 23, 59),
            'Flowers': season.flowers,
            'CupId': season.number,
            'FlowerUnlockTime': UNLOCK_HOURS,
            'FlowerUnlockTimeThreshold': season.at(27),
            'FlowerUnlockSecondTime': LATE_UNLOCK_HOURS,
            'SeasonRewards': SEASON_REWARDS,
            'InitNpkCount': EXP[1],
            'PaintNpkCount': 10,
            'PaintDailyCount': 3,
        }
        for season in SEASONS
    ]


def get_picture(kind, season):
    if season not in ('winter', 'autumn'):
        return PICTURES[kind]
    return f'{season}-' + PICTURES[kind].removeprefix('garden-')


def make_flower(id, kind, order, season=None):
    special = season is None
    return {
        'Id': id,
        'Name': NAMES.get(kind, kind),
        'Type': 'Special' if special else 'Normal',
        'MaxLevel': len(EXP),
        'Exp': SPECIAL_EXP if special else EXP,
        'ProgressRewards': SPECIAL_REWARDS if special else NORMAL_REWARDS,
        'PictureReward': get_picture(kind, season),
        'Order': order,
        'ResWarehouseIcon': f'textures/collection/{kind}',
        'ResWarehouseGrayIcon': f'textures/to-come/{kind}',
        'ResWarehouseSkeletal': f'flowers/{kind}',
        'ResPath': f'flowers/{kind}',
        'SeedIcon': f'seeds/{kind}',
    }


def make_flowers():
    """Returns the rows of all flowers. In the collection, the newest season comes first, and the special
    flowers, which are always available, before all others."""
    normal = [
        make_flower(id, kind, season.number * 10 + 9 - i, season.name)
        for season in SEASONS
        for i, (id, kind) in enumerate(zip(season.flowers, season.kinds))
    ]
    special = [make_flower(i + 1, kind, 10000 - i) for i, kind in enumerate(kinds.SPECIAL)]
    return normal + special


def make_cups():
    return [
        {
            'Id': season.number,
            'StageCount': len(season.flowers),
            'Order': season.number,
            'IconRes': f'textures/vases/{season.name}-{{0}}',
            'ShadowIconRes': f'textures/vases-to-come/{season.name}-{{0}}',
        }
        for season in SEASONS
    ]


def to_json(make):
    return lambda: json.dumps(make(), indent=1)


files.write(
    {
        'TbSeason': to_json(make_seasons),
        'TbSeasonFlower': to_json(make_flowers),
        'TbSeasonCup': to_json(make_cups),
    }
)
