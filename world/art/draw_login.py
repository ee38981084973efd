"""Draws what only the login screen shows: its atlas and the dancers, in ui_login."""
import math

import made
from draw_theme import (COOL, COOL_DEEP, GOLD, GOLD_DEEP, WARM, WHITE, as_bytes, covered, draw_atlas, faded, mix, over,
                        polygon, rgb, round_box, star_points, white, write_png)

OUT = made.CONTENT / "ui_login"

# ---- Sprites, as in draw_theme.py


def mirror_ball(x, y, width, height):
    """Rows of small mirrors; some catch a light."""
    radius = width / 2 - 2
    away = math.hypot(x, y)
    if away > radius + 1:
        return (1, 1, 1, 0)
    turn = math.asin(min(max(y / radius, -1), 1))
    row = math.floor(turn * 9)
    around = math.asin(min(max(x / max(radius * math.cos(turn), 1), -1), 1))
    column = math.floor(around * max(round(9 * math.cos(turn)), 1))
    glint = math.sin(row * 12.99 + column * 78.23) * 43758.5 % 1
    color = mix(rgb("#3b2f88"), rgb("#cfc6ff"), 0.15 + 0.75 * glint * glint)
    color = mix(color, rgb(WARM), 0.6 * max(-x / radius - 0.15, 0))
    color = mix(color, rgb(COOL), 0.6 * max(x / radius - 0.15, 0))
    seam = min(abs(turn * 9 % 1 - 0.5), abs(around * max(round(9 * math.cos(turn)), 1) % 1 - 0.5))
    color = mix(color, rgb("#171036"), 0.75 if seam > 0.43 else 0)
    return faded(mix(color, rgb("#171036"), (away / radius) ** 6 * 0.6), covered(away - radius))


def lock(x, y):
    bow = max(abs(math.hypot(x, y + 4) - 7.5) - 2, y + 2)
    legs = max(abs(abs(x) - 7.5) - 2, abs(y) - 4)
    return min(max(round_box(x, y - 7, 12, 9, 3), 2.6 - math.hypot(x, y - 6)), bow, legs)


def badge(light, dark, mark, tone=WHITE):
    """A round badge for a server's button."""
    def draw(x, y, width, height):
        outside = math.hypot(x, y) - width / 2 + 1
        color = mix(rgb(light), rgb(dark), y / height + 0.5)
        color = mix(color, rgb(WHITE), 0.5 * covered(abs(outside + 1.2) - 0.8))
        return faded(mix(color, rgb(tone), covered(mark(x, y))), covered(outside))
    return draw


def flame(x, y):
    body = min(math.hypot(x, y - 3.5) - 6.5, polygon(x, y, [(-6.4, 2), (-3, -4), (-1, -2), (2, -11), (5, -3), (6.4, 2)]) - 0.4)
    return max(body, 3.2 - math.hypot(x, y - 5.5))


SPRITES = {
    "ball": (144, 144, 0, mirror_ball),
    "lock": (40, 40, 0, white(lock)),
    "dot": (28, 28, 0, white(lambda x, y: math.hypot(x, y) - 12.5)),
    "new/s_sprite_1": (36, 36, 0, badge(COOL, COOL_DEEP, lambda x, y: polygon(x, y, star_points(4, 12, 4)) - 0.5)),
    "new/s_sprite_2": (36, 36, 0, badge("#ff8a5c", "#e5253f", flame)),
    "new/s_sprite_3": (36, 36, 0, badge(GOLD, GOLD_DEEP, lambda x, y: polygon(x, y - 0.5, star_points(5, 10, 4.6)) - 1)),
}

# ---- Dancers. Each is a few joints with limbs between them, melted together and lit from both sides. Places count
# units of the interface from between the feet, y up.

WIDTH, HEIGHT, FLOOR = 660, 560, 96                            # units; the floor is this far above the lower edge
SCALE = 1.5                                                    # pixels for each unit
BODY, BODY_LOW = "#1a1040", "#2c1a63"
MELT = 7                                                       # how softly limbs join


def body(head, neck, shoulders, hips, arms, legs, extra=()):
    """Limbs: from, radius, to, radius. The head is one too."""
    left, right = shoulders
    hip_left, hip_right = hips
    middle = ((hip_left[0] + hip_right[0]) / 2, (hip_left[1] + hip_right[1]) / 2 + 58)
    limbs = [(head, 23, (head[0], head[1] - 9), 19), (neck, 9, (neck[0], neck[1] - 14), 10), (left, 13, right, 13),
             (left, 12, middle, 19), (right, 12, middle, 19), (middle, 20, hip_left, 19), (middle, 20, hip_right, 19),
             (hip_left, 19, hip_right, 19), ((neck[0], neck[1] - 34), 20, middle, 20)]
    for shoulder, elbow, hand in arms:
        limbs += [(shoulder, 12, elbow, 9.5), (elbow, 9.5, hand, 7), (hand, 8.5, hand, 8.5)]
    for hip, knee, ankle, toe in legs:
        limbs += [(hip, 20, knee, 13), (knee, 13, ankle, 7.5), (ankle, 8, toe, 6)]
    return limbs + list(extra)


DANCERS = [
    # One arm to the lights, a long step, her hair flying.
    (-205, 0.94, body((10, 372), (6, 346), ((-28, 322), (36, 330)), ((-20, 214), (20, 212)),
                      [((-28, 322), (-74, 296), (-112, 330)), ((36, 330), (62, 382), (54, 438))],
                      [((-20, 214), (-62, 118), (-104, 14), (-126, 6)), ((20, 212), (54, 112), (36, 10), (60, 5))],
                      [((2, 386), 17, (-34, 366), 12), ((-34, 366), 12, (-58, 330), 4),
                       ((-18, 206), 24, (-42, 168), 20), ((18, 206), 24, (44, 166), 20), ((-42, 168), 18, (44, 166), 18)])),
    # Low in the knees, arms wide, a cap on.
    (0, 1.0, body((-6, 356), (-4, 330), ((-42, 306), (38, 304)), ((-22, 196), (20, 196)),
                  [((-42, 306), (-92, 280), (-126, 326)), ((38, 304), (92, 316), (132, 282))],
                  [((-22, 196), (-78, 122), (-64, 12), (-90, 6)), ((20, 196), (80, 124), (70, 12), (98, 6))],
                  [((-22, 372), 11, (12, 374), 14), ((10, 366), 5, (36, 362), 4)])),
    # On one leg, the other one bent, a hand behind the head.
    (208, 0.96, body((-8, 376), (-4, 350), ((-36, 328), (30, 326)), ((-18, 216), (20, 214)),
                     [((-36, 328), (-66, 384), (-40, 438)), ((30, 326), (76, 340), (98, 388))],
                     [((-18, 216), (-26, 112), (-16, 12), (-38, 6)), ((20, 214), (78, 168), (46, 96), (56, 72))],
                     [((-2, 392), 16, (22, 378), 15), ((22, 378), 14, (30, 340), 7),
                      ((-16, 206), 22, (-32, 172), 17), ((18, 206), 22, (48, 178), 17), ((-32, 172), 15, (48, 178), 15)])),
]


def outside(limbs, x, y):
    """How far a place lies outside of the melted limbs."""
    nearest = 1e9
    for (x0, y0), r0, (x1, y1), r1 in limbs:
        dx, dy = x1 - x0, y1 - y0
        length = dx * dx + dy * dy
        part = min(max(((x - x0) * dx + (y - y0) * dy) / length, 0), 1) if length else 0
        distance = math.hypot(x - x0 - dx * part, y - y0 - dy * part) - r0 - (r1 - r0) * part
        near = max(MELT - abs(nearest - distance), 0) / MELT
        nearest = min(nearest, distance) - near * near * MELT * 0.25
    return nearest


def light(limbs, x, y, distance, size):
    """The body's colour at a place inside: dark, with the stage's lights along its edges."""
    color = mix(rgb(BODY_LOW), rgb(BODY), y / 220)
    if distance < -16 / size:
        return color
    toward_x = outside(limbs, x + 0.5, y) - outside(limbs, x - 0.5, y)
    toward_y = outside(limbs, x, y + 0.5) - outside(limbs, x, y - 0.5)
    edge = math.exp(distance / 2.8)
    for side, tone in ((-1, WARM), (1, COOL)):
        facing = max(toward_x * side * 0.85 + toward_y * 0.5, 0)
        color = mix(color, rgb(tone), min(edge * facing * 1.5, 1))
    return color


def draw_dancers():
    width, height = round(WIDTH * SCALE), round(HEIGHT * SCALE)
    picture = [(0, 0, 0, 0)] * (width * height)
    for place, size, limbs in DANCERS:
        for py in range(height):
            y = (HEIGHT - FLOOR - (py + 0.5) / SCALE) / size
            mirrored = y < 0
            if mirrored:
                y = -y * 1.9                                   # the floor shows them shorter
            if y > 460:
                continue
            for px in range(width):
                x = ((px + 0.5) / SCALE - WIDTH / 2 - place) / size
                if abs(x) > 150:
                    continue
                distance = outside(limbs, x, y)
                shown = covered(distance * SCALE * size)
                if shown == 0:
                    continue
                color = faded(light(limbs, x, y, distance, size), shown * (max(0.34 - y / 480, 0) if mirrored else 1))
                at = py * width + px
                picture[at] = over(color, picture[at])
    write_png(OUT / "dancers.png", width, height, b"".join(map(as_bytes, picture)))


if __name__ == "__main__":
    draw_atlas(SPRITES, OUT / "login", ".atlas")
    draw_dancers()
