"""Lists which flowers grow in which season. Two gardens alternate from season to season."""
GARDENS = {'winter': 'Meadow', 'spring': 'Arbour', 'summer': 'Meadow', 'autumn': 'Arbour'}
FLOWERS = {
    'Meadow': ('Poppy', 'Sunflower', 'Daisy', 'Lavender', 'Morningglory'),
    'Arbour': ('Tulip', 'Lily', 'Rose', 'Bluebell', 'Wisteria'),
}
SPECIAL = ('Paradise', 'Heartdrop', 'Lantern')
ALL = (*FLOWERS['Meadow'], *FLOWERS['Arbour'], *SPECIAL)
