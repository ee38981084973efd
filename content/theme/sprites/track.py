"""The notes and buttons of the track mode. Besides its colour, a note shows the side of its button."""
import math

from shapes import INK, WHITE, covered, faded, ink, line, mix, over, rgb

COLORS = {"blue": ("#8fe9ff", "#146cf5"), "red": ("#ffa3b4", "#ee1248"), "yellow": ("#fff0a0", "#f59300"), "green": ("#b2ffb8", "#0aa850")}
SIZE, RADIUS = 112, 46


def crescents(*sides):
    def distance(x, y):
        reach = 6 if len(sides) > 1 else -8
        return min(max(math.hypot(x * side - reach + 6 * (len(sides) > 1), y) - 26, reach - x * side) for side in sides) - 1
    return distance


def bars(*sides):
    return lambda x, y: min(max(crescents(*sides)(x, y), 3 - abs(y)), abs(math.hypot(x, y) - 35) - 1.6)


def heart(x, y):
    lobe = math.hypot(abs(x) - 11.5, y + 7) - 14
    tip = max(abs(x) * 0.72 + y * 0.69 - 17.3, -y - 2, abs(x) - 22)
    return min(lobe, tip)


def note(light, deep, emblem):
    def draw(x, y, width, height):
        far = math.hypot(x, y)
        color = mix(deep, light, (far / RADIUS) ** 3 * 0.45 + max(-y, 0) / RADIUS * 0.45)
        color = over(ink(abs(far - RADIUS + 2.5) - 2.5), color)
        if emblem:
            color = over(ink(emblem(x, y)), color)
        return over(faded(color, covered(far - RADIUS)), rgb(INK, 0.7 * min(max(1 - (far - RADIUS) / 10, 0), 1) ** 1.5))
    return draw


def halved(draw):
    return lambda x, y, width, height: draw(2 * x, 2 * y, 2 * width, 2 * height)


def pad(light, deep, side):
    def draw(x, y, width, height):
        far = math.hypot(x, y)
        color = faded(mix(mix(deep, rgb(INK), 0.55), deep, (far / 78) ** 2), 0.8)
        color = over(ink(abs(far - 75) - 3, light), over(ink(abs(far - 62) - 0.8, faded(light, 0.5)), color))
        color = over(ink(crescents(side)(x / 1.3, y / 1.3) * 1.3, mix(light, rgb(WHITE), 0.6)), color)
        return faded(color, covered(far - 78))
    return draw


def approach(x, y, width, height):
    off = abs(math.hypot(x, y) - 80)
    return over(ink(off - 2.6), rgb(INK, 0.5 * max(1 - off / 7, 0)))


def arrow(x, y, width, height):
    return ink(min(line(x, abs(y), -22, 0, -3, 19, 5.5), line(x, y, -20, 0, 22, 0, 5.5)))


SPRITES = {"track_approach": (176, 176, 0, approach), "track_arrow": (80, 80, 0, arrow),
           "sp_note_green": (SIZE, SIZE, 0, note(*map(rgb, COLORS["green"]), None))}
for name, sides in (("blue", (-1,)), ("red", (1,)), ("yellow", (-1, 1))):
    light, deep = map(rgb, COLORS[name])
    for stem, emblem in (("note", crescents(*sides)), ("long", bars(*sides))):
        SPRITES[f"sp_{stem}_{name}"] = (SIZE, SIZE, 0, note(light, deep, emblem))
        SPRITES[f"sp_{stem}_{name}_love"] = (SIZE, SIZE, 0, note(light, deep, heart))
    SPRITES[f"btn_{name}"] = (56, 56, 0, halved(note(light, deep, None)))
    if len(sides) == 1:
        SPRITES[f"track_pad_{name}"] = (168, 168, 0, pad(light, deep, *sides))
