"""The plates, marks and currencies that all windows share."""
import math

from shapes import (COOL, COOL_DEEP, GOLD_DEEP, GROUND, INK, LINE, RAISED, SURFACE, WARM, WARM_DEEP, WHITE, covered, faded, ink,
                    line, mix, plate, polygon, rgb, round_box, soft_glow, star_points, strokes, white)


def soft_shadow(x, y, width, height):
    near = min(max(-round_box(x, y, width / 2, height / 2, 48) / 36, 0), 1)
    return rgb(INK, 0.7 * near ** 2.4)


def spinner(x, y, width, height):
    part = (math.atan2(x, -y) / (2 * math.pi)) % 1.0
    return ink(abs(math.hypot(x, y) - width * 0.36) - width * 0.07, rgb(WHITE, 0.08 + 0.92 * part))


def heart(x, y, width, height):
    y += 1
    lobes = math.hypot(abs(x) - 7.5, y + 5) - 9.2
    return ink(min(lobes, polygon(x, y, [(-14.6, 0.2), (0, 17), (14.6, 0.2), (0, -6)])))


def note(x, y, width, height):
    heads = min(math.hypot((x + 9) * 0.85, (y - 11) * 1.1) - 5.4, math.hypot((x - 8) * 0.85, (y - 8) * 1.1) - 5.4)
    stems = min(line(x, y, -4.3, 10, -4.3, -12, 1.6), line(x, y, 12.7, 7, 12.7, -15, 1.6))
    beam = min(line(x, y, -4.3, -11, 12.7, -14, 3.0), 99)
    return ink(min(heads, stems, beam))


def gear(x, y, width, height):
    angle = math.atan2(y, x)
    teeth = 13 + 2.6 * min(max(math.cos(angle * 8) * 2.2, -1), 1)
    return ink(max(math.hypot(x, y) - teeth, 5.5 - math.hypot(x, y)))


def person(x, y, width, height):
    return ink(min(math.hypot(x, y + 8) - 7.2, max(math.hypot(x * 0.88, y - 16) - 13, y - 15)))


def faceted(points, light, dark, edge):
    """A cut stone: each side catches the light in its own way."""
    def draw(x, y, width, height):
        outside = polygon(x, y, points)
        facet = math.floor((math.atan2(y + 3, x) / (2 * math.pi) + 0.5) * 7) * 0.377 % 1.0
        color = mix(light, dark, 0.25 + 0.5 * facet + y / height * 0.4)
        if -y > height * 0.14 and abs(x) < width * 0.22:
            color = mix(color, rgb(WHITE), 0.45)
        return faded(mix(color, edge, covered(abs(outside + 1) - 1)), covered(outside))
    return draw


def coin(light, dark, mark):
    def draw(x, y, width, height):
        outside = math.hypot(x, y) - width / 2 + 1.5
        color = mix(light, dark, y / height + 0.5)
        color = mix(color, rgb(WHITE), 0.55 * covered(abs(outside + 2.6) - 0.9))
        color = mix(color, mix(dark, rgb(INK), 0.25), covered(mark(x, y)))
        return faded(color, covered(outside))
    return draw


def shaded_star(light, dark):
    points = star_points(5, 17, 8.2)

    def draw(x, y, width, height):
        outside = polygon(x, y - 1, points) - 1.6
        color = mix(light, dark, y / height + 0.55)
        side = math.floor(((math.atan2(x, -y + 1) / (2 * math.pi)) % 1.0) * 10) % 2
        color = mix(color, rgb(WHITE), 0.28 if side else 0.0)
        return faded(color, covered(outside))
    return draw


def arrow(x, y, width, height):
    return ink(min(line(x, y, -5, -11, 6, 0, 2.6), line(x, y, 6, 0, -5, 11, 2.6)))


TWO_STROKES = ((-9, -9, 9, 9), (-9, 9, 9, -9))
BACK = ((12, 0, -11, 0), (-11, 0, -2, -9), (-11, 0, -2, 9))
CHECK = ((-11, 1, -3.5, 8.5), (-3.5, 8.5, 11, -8))
GEM = [(-9, -14), (9, -14), (16, -5), (0, 16), (-16, -5)]

# Name: width, height, border that slicing keeps, picture.
SPRITES = {
    "white": (8, 8, 0, lambda x, y, width, height: rgb(WHITE)),
    "panel": (64, 64, 26, plate(rgb(RAISED, 0.97), rgb(SURFACE, 0.97), rgb(LINE), 22)),
    "panel_dark": (48, 48, 18, plate(rgb(GROUND, 0.88), rgb(GROUND, 0.88), rgb(LINE, 0.6), 14, 1)),
    "row": (40, 40, 14, plate(rgb("#332873"), rgb("#2d2368"), rgb(LINE, 0.5), 12, 1)),
    "row_selected": (40, 40, 14, plate(rgb("#4a3aa0"), rgb("#3b2f88"), rgb(COOL), 12, 2)),
    "button": (56, 56, 20, plate(rgb("#ff77ac"), rgb(WARM_DEEP), rgb("#ffa9cb"), 18, 1.5, 0.5)),
    "button_pressed": (56, 56, 20, plate(rgb(WARM_DEEP), rgb("#b81f5f"), rgb(WARM), 18, 1.5)),
    "button_disabled": (56, 56, 20, plate(rgb("#4c4677"), rgb("#3a3561"), rgb("#645d94"), 18, 1.5)),
    "button_cool": (56, 56, 20, plate(rgb("#3a3088"), rgb("#2c2470"), rgb(COOL), 18, 2)),
    "button_cool_pressed": (56, 56, 20, plate(rgb("#2c2470"), rgb("#241d5c"), rgb(COOL_DEEP), 18, 2)),
    "input": (48, 48, 16, plate(rgb(INK), rgb(GROUND), rgb(LINE), 14, 1.5)),
    "input_selected": (48, 48, 16, plate(rgb(INK), rgb(GROUND), rgb(COOL), 14, 2)),
    "tab": (48, 48, 16, plate(rgb(SURFACE), rgb(SURFACE), rgb(LINE), 14, 1)),
    "tab_selected": (48, 48, 16, plate(rgb(WARM), rgb(WARM_DEEP), rgb("#ffa9cb"), 14, 1)),
    "toggle": (36, 36, 14, plate(rgb(INK), rgb(GROUND), rgb(LINE), 10, 2)),
    "bar": (24, 16, 8, plate(rgb(INK), rgb(INK), rgb(LINE), 8, 1)),
    "bar_fill": (24, 16, 8, plate(rgb(COOL), rgb(COOL_DEEP), rgb("#a8f1ff", 0.6), 8, 1)),
    "thumb": (32, 32, 0, coin(rgb(WHITE), rgb("#c9c0ff"), lambda x, y: 9)),
    "bubble": (48, 48, 20, plate(rgb("#f4f1ff"), rgb("#e2dcff"), rgb(WHITE), 18, 1)),
    "badge": (24, 24, 11, plate(rgb("#ff6a6a"), rgb("#f02d56"), rgb(WHITE), 12, 2)),
    "shadow": (112, 112, 50, soft_shadow),
    "glow": (128, 128, 0, soft_glow),
    "circle": (64, 64, 0, white(lambda x, y: math.hypot(x, y) - 31)),
    "ring": (64, 64, 0, white(lambda x, y: abs(math.hypot(x, y) - 28.5) - 2.5)),
    "gradient": (8, 64, 0, lambda x, y, width, height: rgb(WHITE, 0.5 - y / (height - 1))),
    "icon_close": (40, 40, 0, strokes(2.6, *TWO_STROKES)),
    "icon_back": (40, 40, 0, strokes(2.6, *BACK)),
    "icon_check": (40, 40, 0, strokes(2.9, *CHECK)),
    "icon_arrow": (40, 40, 0, arrow),
    "icon_star": (40, 40, 0, white(lambda x, y: polygon(x, y - 1.5, star_points(5, 15.5, 7)) - 2)),
    "icon_heart": (40, 40, 0, heart),
    "icon_note": (40, 40, 0, note),
    "icon_settings": (40, 40, 0, gear),
    "icon_person": (40, 40, 0, person),
    "icon_spinner": (64, 64, 0, spinner),
    "new/gem": (40, 40, 0, faceted(GEM, rgb("#8df3ff"), rgb("#2f6bff"), rgb("#d6fbff"))),
    "new/pt": (40, 40, 0, coin(rgb("#ff9cc6"), rgb("#e0468c"), lambda x, y: polygon(x, y, star_points(4, 12, 4.5)) - 1)),
    "new/gold": (40, 40, 0, coin(rgb("#ffe596"), rgb("#f29a25"), lambda x, y: round_box(x, y, 4, 8.5, 2))),
    "starStone": (40, 40, 0, faceted([(0, -17), (12, -7), (12, 7), (0, 17), (-12, 7), (-12, -7)], rgb("#d9b3ff"), rgb("#7a35e0"),
                                     rgb("#f3e5ff"))),
    "staryellow_b": (40, 40, 0, shaded_star(rgb("#fff0a6"), rgb(GOLD_DEEP))),
    "starblue_b": (40, 40, 0, shaded_star(rgb("#b9f0ff"), rgb("#3f74ff"))),
}
