"""The bubbles, in the colours of the four combo levels."""
import math

from shapes import WHITE, covered, faded, ink, line, mix, over, polygon, rgb, star_points

# The light and the deep colour of each level's art. The third combo level shows art 4, and the fourth art 3.
LEVELS = {1: ("#7df0ff", "#1f6df0"), 2: ("#ffb8f4", "#f024b4"), 4: ("#ff9d9d", "#e0143c"), 3: ("#ffe98f", "#f2760c")}
DARK = rgb("#0b081c")


def glass(light, deep, radius=54):
    """A ball that is lit from below its rim, with a highlight and a dark halo that sets it off from the stage."""
    def draw(x, y, width, height):
        far = math.hypot(x, y)
        color = mix(deep, light, (far / radius) ** 3 * 0.6 + max(y, 0) / radius * 0.55)
        shine = covered((math.hypot(x / 1.55, y + radius * 0.56) - radius * 0.33) * 0.8)
        color = over(rgb(WHITE, shine * min(max(-y / radius - 0.25, 0), 0.6)), color)
        color = over(ink(abs(far - radius + 2) - 2), color)
        return over(faded(color, covered(far - radius)), faded(DARK, 0.55 * min(max(1 - (far - radius) / 9, 0), 1) ** 1.5))
    return draw


def ring(light, deep):
    def draw(x, y, width, height):
        off = abs(math.hypot(x, y) - 90)
        return over(ink(off - 2.4, mix(light, rgb(WHITE), 0.65)), faded(deep, max(1 - off / 10, 0) ** 1.2))
    return draw


def emblem(deep, distance):
    def draw(x, y, width, height):
        outside = distance(x, y)
        return over(ink(outside), faded(mix(deep, DARK, 0.3), 0.8 * min(max(1 - outside / 5, 0), 1)))
    return draw


def chevron(light, deep):
    def draw(x, y, width, height):
        outside = line(abs(x), y, 0, -11, 22, 11, 6)
        return over(ink(outside, mix(light, rgb(WHITE), 0.7)), ink(outside - 3.5, deep))
    return draw


def band(light):
    return lambda x, y, width, height: ink(abs(math.hypot(x, y) - 64) - 7, light)


def bead(light):
    def draw(x, y, width, height):
        far = math.hypot(x, y)
        return over(ink(far - 9), faded(light, min(max(1.9 - far / 10, 0), 1)))
    return draw


STAR = star_points(5, 23, 11)
SPRITES = {"bubble_track": (148, 148, 0, lambda x, y, w, h: ink(abs(math.hypot(x, y) - 64) - 9, faded(DARK, 0.7)))}
for level, (light, deep) in LEVELS.items():
    light, deep = rgb(light), rgb(deep)
    SPRITES |= {
        f"bglv_{level}": (128, 128, 0, glass(light, deep)),
        f"longbglv_{level}": (128, 128, 0, glass(light, mix(deep, DARK, 0.35))),
        f"quanlv_{level}": (200, 200, 0, ring(light, deep)),
        f"hualv_{level}": (64, 64, 0, emblem(deep, lambda x, y: polygon(x, y - 1, STAR) - 3)),
        f"dilv_{level}": (148, 148, 0, band(light)),
        f"pointlv_{level}": (40, 40, 0, bead(light)),
        f"arrow1lv_{level}": (68, 46, 0, chevron(light, deep)),
        f"arrow2lv_{level}": (68, 46, 0, chevron(mix(light, deep, 0.6), deep)),
    }
