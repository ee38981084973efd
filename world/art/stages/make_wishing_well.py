"""The wishing well: a fountain of moonlit water in a garden, dressed for its spirits or its angels, and the coins that fall into it."""
import numpy as np
from PIL import Image, ImageDraw

import bake
import effect_kit
import made
import preview
import spirits
from kit import *
from paint import mix, rgb, smooth
from props import *

STEPS = ["well", "coins", "stones"]
MOOD = Mood("#a8a4f0", "#4c3c94", "#4a5490", (-.5, .8, .65), "#5a48b0", (24, 110), ("#c08ae0", "#7a5cc8", "#3c2f94", "#17123f"), night=True)
FOLDER = "model/stage/xuyuanchi"
WATER, BASIN = .12, 2.5                                        # the height of the water and the radius inside the rim
MARBLE, SHADE = "#e6e0ff", "#8f7fd0"


def lawn(x, z):
    radius = np.hypot(x, z)
    turn = np.arctan2(x, z) * 18 / TAU
    paving = tiles(turn * np.maximum(np.round(radius / 1.4), 1) / 3, radius / .8, "#a89ce0", "#c6bcf4", "#5c4ca0", .05, True)
    grass = mix("#2f7f7a", "#52b58c", patches(x, z, 1.8))
    dots = (scatter(x * 2.4, z * 2.4) > .8) * smooth(.2, .1, np.hypot(x * 2.4 % 1 - .5, z * 2.4 % 1 - .5))
    grass = mix(grass, mix("#ff9ce0", "#9df4ff", scatter(x * 2.4 + 9, z * 2.4)), dots)
    shine = np.exp(-(radius / 4.6) ** 2)[..., None] * rgb("#2f7ab0") * .5
    return mix(paving, grass, smooth(5.9, 6.1, radius)), shine


def caustics(seed, size=512):
    """A web of light as on the ground of a pool. It can be repeated."""
    points = np.random.default_rng(seed).random((26, 2))
    x, y = np.meshgrid(*[(np.arange(size) + .5) / size] * 2)
    away = np.sort([np.hypot((x - px + .5) % 1 - .5, (y - py + .5) % 1 - .5) for px, py in points], axis=0)[:2]
    light = np.exp(-((away[1] - away[0]) / .016)) * .9 + np.exp(-((away[1] - away[0]) / .05)) * .25
    pixels = np.stack([light * 0 + 255] * 3 + [light.clip(0, 1) * 255], -1)
    return Image.fromarray(pixels.astype(np.uint8), "RGBA")


def shimmer(name, seed, seconds, color, alpha, height):
    """A layer of light that turns slowly on the water."""
    with node(name, (0, height, 0), components=[spinning(seconds)]):
        points = disc(BASIN)
        fading = alpha * smooth(BASIN, BASIN * .8, np.hypot(points[..., 0], points[..., 2]))
        sheet(points, (0, 1, 0), color, alpha=fading, glow=True, material=Material(name, "Unlit/Additive", caustics(seed), True),
              uv=points[..., ::2] / 3.1)


def ripple(name, place, delay, size, seconds=4.5):
    """A ring that widens on the water and sinks below it before it starts again."""
    steps = [(0, .05, .03), (.7, .8, .03), (1, 1, -.05)]
    keys = [(((share + delay) % 1) * seconds, share) for share in np.linspace(0, 1, 12, endpoint=False)]
    scales, heights = ([[round(time, 3), *value(np.interp(share, [s[0] for s in steps], [s[part] for s in steps]))] for time, share in sorted(keys)]
                       for part, value in ((1, lambda v: (v, 1, v)), (2, lambda v: (place[0], WATER + v, place[2]))))
    for track in (scales, heights):
        if track[0][0] > 0:
            track.insert(0, [0, *track[-1][1:]])
        track.append([seconds, *track[0][1:]])
    with node(name, place, components=[animation(clip("ripple", ("", "scale", scales, "Linear"), ("", "position", heights, "Linear")))]):
        rings = np.array([.84, .93, 1]) * size
        turn = np.linspace(0, TAU, 41)
        sheet(np.stack([np.outer(rings, np.sin(turn)), np.zeros((3, 41)), np.outer(rings, np.cos(turn))], -1), (0, 1, 0), "#c8f8ff",
              alpha=np.array([[0], [.5], [0]]), material=LIGHT)


def column_of_light(width, height, color, alpha):
    """Light that rises from the water and fades upwards. It faces the camera, which always stands before the well."""
    across, up = np.meshgrid(np.linspace(-1, 1, 13), np.linspace(0, 1, 9))
    sheet(np.stack([across * width / 2 * (1 + up * .3), up * height, 0 * up], -1), (0, 0, 1), color,
          alpha=alpha * (1 - across ** 2) ** 2 * smooth(0, .06, up) * (1 - up) ** 1.3, material=LIGHT)


def pillar(height=3.6, lit="cyan"):
    lathe([(.42, 0), (.42, .16), (.32, .24), (.24, .34), (.21, height - .3), (.3, height - .16), (.38, height - .1), (.38, height), (0, height)],
          (0, 0, 0), MARBLE, 14)
    ball(.17, (0, height + .2, 0), lit, "white", sides=12, glow=True)
    halo(1.1, (0, height + .2, .05), lit, .6)
    lamp((0, height + .2, .3), lit, 3.6, .35)


def basin():
    with at((0, -1, 0)):
        lathe([(4.5, 0), (4.5, .2), (4.0, .22), (4.0, .42), (3.5, .44), (3.5, .6), (3.1, .62)], (0, 0, 0), "#b4a8e8", 56)
    lathe([(3.05, -.4), (2.9, -.3), (2.8, .02), (2.98, .2), (3.1, .3), (3.1, .42), (3.0, .48), (2.6, .48), (BASIN, .42), (BASIN, 0)], (0, 0, 0), MARBLE, 56)
    for turn in range(0, 360, 15):                             # gems in gold on the outside
        with at(around(turn, 2.9, -.06), turn):
            ball((.17, .17, .05), (0, 0, 0), "#e8a83c", "#ffe8a0", sides=12, glow=True)
            ball((.1, .1, .07), (0, 0, .02), ("#4fe3ff", "#ff8ae0")[turn // 15 % 2], "white", sides=8, glow=True)
    with at((0, .4, 0), pitch=90):
        neon(closed(arc(3.11, count=72)[:-1]), "gold", .02, 4)
    points = disc(BASIN, WATER)
    radius = np.hypot(points[..., 0], points[..., 2])
    sheet(points, (0, 1, 0), mix("#8cf4ff", "#2468d8", smooth(0, BASIN, radius)), glow=True)


def fountain_shell():
    """At the far side a shell pours into the well."""
    with at((0, .4, -2.85)):
        lathe([(.5, 0), (.3, .14), (.2, .5), (.24, .7), (.75, 1.0), (.95, 1.22), (.86, 1.24), (.3, 1.08), (0, 1.08)], (0, 0, 0), MARBLE, 22)
        lathe([(.84, 1.17), (0, 1.17)], (0, 0, 0), "#9df4ff", 22, glow=True)
        ball((.26, .3, .26), (0, 1.6, 0), "#ffe08a", "white", sides=14, glow=True)
        halo(1.5, (0, 1.6, .1), "gold", .6)
        for turn in (-58, -29, 0, 29, 58):
            with at(yaw=turn, casts=False):
                tube([(0, 1.2 + .2 * t - 1.62 * t * t, .86 + t * .5) for t in np.linspace(0, 1, 9)], np.linspace(.05, .085, 9), "#d8fbff", 6, glow=True)
    for turn in (-40, 0, 40):
        drifting(np.add((0, WATER + .1, -2.85), around(turn, 1.35)), "white", .7, "dot", rate=16, seconds=.5, rise=.5, grain=.09)


def mushroom(color, height=1.0):
    tube([(0, 0, 0), (.03, height * .5, 0), (0, height, 0)], [.13, .09, .08], "#fff0f8", 8)
    lathe([(.5, height * .86), (.46, height * 1.02), (.3, height * 1.22), (0, height * 1.32)], (0, 0, 0), mix(color, "white", .1), 16, glow=True)
    lathe([(0, height * .95), (.5, height * .86)], (0, 0, 0), mix(color, "white", .65), 16, glow=True)
    for turn in range(0, 360, 72):
        ball((.07, .05, .07), around(turn, .3, height * 1.19), "white", sides=6, glow=True)
    halo(1.5 * height, (0, height, .1), color, .4)


def spirits_side():
    """Great mushrooms, a crescent moon, and spirits that look into the water."""
    with at((0, 3.5, -3.6), roll=-28):
        with at(casts=False):
            sheet([arc(1.5, 60, 300, 40), arc(1.308, 96.6, 263.4, 40, (.9, 0, 0))], (0, 0, 1), np.array([rgb("#fff8d8"), rgb("#ffd67a")])[:, None],
                  glow=True, two_sided=True)
        halo(4.2, (-.6, 0, -.2), "#ffe08a", .5)
    for x, z, color, height in ((-4.3, -2.2, "#ff6cc0", 2.0), (-5.3, -.9, "#7a8cff", 1.3), (-3.7, -3.5, "#4fe3c8", 1.2), (4.4, -2.3, "#4fd8ff", 1.9),
                                (5.4, -.8, "#ff8ad0", 1.25), (3.7, -3.6, "#b48aff", 1.25), (-4.7, .9, "#4fe3c8", .7), (4.8, 1.0, "#ffb86b", .7)):
        with at((x, -1, z)):
            mushroom(color, height)
    for draw, stage, turn, towards in ((spirits.fox, 2, -62, 38), (spirits.bunny, 2, 64, -40), (spirits.frog, 2, 145, -20)):
        with node(draw.__name__.title(), around(turn, 2.82, .48), towards,
                  components=[swaying(2.6 + stage * .3, "rotation", (0, towards - 5, -3), (0, towards + 5, 3))]), at(scale=.85):
            draw(stage)
    drifting((0, 1.4, 0), "#9dffd8", 8, "dot", rate=14, seconds=4, rise=.02, grain=.012)
    drifting((0, 1.6, -1), "#ffb0ec", 8, "twinkle", rate=6, seconds=2.4, rise=.03, grain=.03)


def angels_side():
    """A golden halo between white wings, in the light from above."""
    with at((0, 3.1, -3.8)):
        with at(casts=False):
            neon(closed(arc(1.0, count=48)[:-1]), "gold", .06, 6)
            neon(closed(arc(.78, count=48)[:-1]), "#fff0c0", .02, 6)
            prism(star(.42, .36), .1, (0, 0, 0), "#fff4c8", glow=True)
        halo(5, (0, 0, -.3), "#ffe0a0", .6)
        for side in (-1, 1):
            for row, (count, length) in enumerate(((9, 2.7), (7, 1.8), (5, 1.1))):
                for n in range(count):
                    with at((side * .9, -.25 + row * .06, .1 * row), roll=-side * (34 + n * 11 + row * 5)):
                        reach = length * (1 - .045 * n)
                        ball((.2 - .02 * row, reach * .52, .05), (0, reach * .55, 0), "#b8c0ff", "white", sides=10)
    for x, z, height in ((-4.5, -2.4, 3.2), (4.5, -2.4, 3.2), (-5.6, -.4, 2.2), (5.6, -.4, 2.2)):
        with at((x, -1, z)):
            pillar(height, "#ffd88a")
    for x, lean in ((-2.6, 13), (0, 0), (2.6, -13)):
        with at((x, 8.5, -1.4), roll=lean):
            beam(10, 3.6, "#fff0c0", .2)
    drifting((0, 2.6, 0), "white", 8, "twinkle", rate=10, seconds=3, rise=-.05, grain=.03)
    drifting((0, 2.4, 0), "#ffe8b0", 9, "dot", rate=12, seconds=4, rise=-.03, grain=.011)


def light(name, colors, seconds, is_great):
    """What answers a wish: the water flashes, and light and stars rise out of it until the time is over."""
    kit, (main, other) = effect_kit.Kit("scene"), colors
    rising = clip("rise", ("Column", "scale", [[0, .1, .02, .1], [.5, 1.1, 1, 1.1], [seconds - 1, 1, 1.1, 1], [seconds - .1, .02, 1.4, .02]]),
                  ("Inner", "scale", [[0, .1, .02, .1], [.8, 1, 1, 1], [seconds - 1.2, 1.1, 1.3, 1.1], [seconds - .2, .02, 1.5, .02]]),
                  ("Rings", "rotation", [[0, 0, 0, 0], [seconds / 2, 0, 170, 0], [seconds, 0, 340, 0]], "Linear"),
                  ("Rings", "position", [[0, 0, 0, 0], [1, 0, .4, 0], [seconds, 0, 4.4, 0]]), wrap="ClampForever")
    pieces = kit.burst("party" if is_great else main, 5 if is_great else 3.4, count=34 if is_great else 16, seconds=1.6)
    pieces += kit.sparkle("party" if is_great else main, 4.6, "star", rate=34 if is_great else 12, seconds=1.8, rise=.3, grain=.06)
    pieces += kit.sparkle(other, 4.2, "twinkle", rate=30 if is_great else 14, seconds=1.5, rise=.4, grain=.06)
    pieces += kit.glow(main, 6 if is_great else 4, .35)
    with node(name, (0, WATER, 0), active=False, components=[animation(rising)], children=[dict(name="Stars", position=[0, .7, 0], children=pieces)]):
        with node("Column"):
            column_of_light(6.4, 7.5, main, .5)
        with node("Inner"):
            column_of_light(2.6 if is_great else 1.5, 8.5, "white", .65)
        with node("Rings"), at(pitch=90):
            for n in range(3 if is_great else 1):
                neon(closed(arc(1.5 + n * .4, count=48, centre=(0, 0, -n * .5))[:-1]), (main, other, "gold")[n], .025, 5)


def rounded(picture, radius=30):
    mask = Image.new("L", picture.size)
    ImageDraw.Draw(mask).rounded_rectangle((0, 0, picture.width - 1, picture.height - 1), radius, 255)
    picture.putalpha(mask)
    return picture


def card(name, *view):
    """A view of the written stage as the picture of one of the window's cards."""
    small, preview.SIZE = preview.SIZE, (660, 880)
    rounded(preview.draw(current(), *view)).save(made.path(f"image/ui_bg/{name}.png"))
    preview.SIZE = small


def pool_card(name, side):
    for child in current().root.children:
        if child.name in ("JL", "TS"):
            child.extras["active"] = child.name == side
    card(name, (0, 4.3, 10.8), (0, 1.2, -1.6), 46)


def well():
    begin("XuYuanChi", MOOD)
    dome(260)
    stars(240, 420)
    sun(230, -22, 24, 9, "#fff6dc", "#c8b0ff")
    clouds(150, 14, (8, 26), color="#9a84e0", shade="#6a54b8")
    lamp((0, .8, 0), "#4fc8ff", 5.5, .45)
    lamp((0, 2.4, -3), "#ffd8a0", 4, .4)
    with at((0, -1, 0)):
        ground(lawn, disc(34), 1536, walkable=False)
        for number in range(20):
            turn = 115 + number * 130 / 19
            tree(around(turn, 17 + number * 7 % 9), number * 50, 1.5 + number % 4 * .3, leaves=(("#2a6f8c", "#6cc8c0"), ("#5a4aa8", "#b49cf0"))[number % 2],
                 blocks=False, sides=9)
        for turn in range(100, 270, 12):
            bush(around(turn, 8.2 + turn % 5 * .3), turn, 1.0, leaves=("#2f7f8c", "#7ad8b8"), flowers=("pink", "#9df4ff")[turn // 12 % 2])
        for turn in (128, 152, 208, 232):
            with at(around(turn, 7.2)):
                pillar(4.2)
    for one, other in ((128, 152), (152, 208), (208, 232)):
        garland(around(one, 7.2, 3.1), around(other, 7.2, 3.1), .7, ("#ffe0a0", "#ff9ce0", "#9df4ff"), .5)
    basin()
    fountain_shell()
    shimmer("Shimmer1", 3, 70, "#c8fbff", .75, WATER + .012)
    shimmer("Shimmer2", 8, 110, "#a8d8ff", .6, WATER + .02)
    for n, (x, z, size) in enumerate(((0, -1.5, 1.0), (-1.1, .3, .9), (1.2, .5, .8), (0, .2, 1.5))):
        ripple(f"Ripple{n}", (x, WATER, z), n * .27, size, 4.2 + n * .6)
    with node("Glow", (0, WATER, 0)):
        column_of_light(5.6, 2.6, "#4fc8ff", .3)
    with node("JL"):
        spirits_side()
    with node("TS"):
        angels_side()
    light("JL_Light_one", ("#5cf0d0", "#ff9ce0"), 6.2, False)
    light("JL_Light_ten", ("#5cf0d0", "#ff9ce0"), 6.2, True)
    light("TS_Light_one", ("#ffd36b", "#ffffff"), 7.4, False)
    light("TS_Light_ten", ("#ffd36b", "#ffffff"), 7.4, True)
    bake.write(FOLDER)
    pool_card("wishingcard_1", "JL")
    pool_card("wishingcard_2", "TS")


def coins():
    for number, (face, rim, sign) in enumerate((("#ffe08a", "#f0a030", star(.2)), ("#b8f8e0", "#2fb8a0", heart(.19))), 1):
        begin(f"XuYuanChi_Jinbi0{number}", MOOD)
        with at(casts=False), node("Coin", scale=.62):
            with at(pitch=90):
                lathe([(.42, -.05), (.45, -.03), (.45, .03), (.42, .05)], (0, 0, 0), rim, 28, glow=True)
                for side in (-1, 1):
                    lathe([(.42, side * .05), (.34, side * .035), (0, side * .035)], (0, 0, 0), face, 28, glow=True)
            for side in (-1, 1):
                prism(sign, .03, (0, 0, side * .045), mix(rim, face, .25), glow=True)
            halo(1.0, (0, 0, 0), face, .4, crossed=True)
        bake.write(FOLDER)


def stones():
    """The star stones on the card of the exchange shop. Nothing but the picture is kept."""
    begin("StarStones", MOOD)
    dome(60)
    stars(55, 260)
    lathe([(2.6, -1), (2.6, 0), (2.4, .08), (0, .08)], (0, 0, 0), SHADE, 48)
    for n, (x, z, height, color) in enumerate(((0, -.3, 2.7, "#b48aff"), (-.95, 0, 1.9, "#7a8cff"), (.95, .05, 2.1, "#ff8ae0"), (-.45, .8, 1.2, "#4fd8ff"),
                                               (.5, .85, 1.05, "#ffd36b"), (-1.6, .5, 1.0, "#ff8ae0"), (1.65, .55, .9, "#4fe3c8"))):
        with at((x, .05, z), n * 40, 0, -x * 9):
            lathe([(.16, 0), (.36 * height ** .4, height * .62), (0, height)], (0, 0, 0), [mix(color, "white", share) for share in (0, .35, .12, .55, .2, .45)], 6, glow=True)
        halo(1.9, (x, height * .6, z + .3), color, .35)
    for n in range(5):
        with at(around(n * 72 + 20, 1.9, 2.5 + n % 3 * .5), scale=.9), at(roll=n * 25):
            prism(star(.2), .06, (0, 0, 0), "#fff0b0", glow=True)
    card("wishingcard_3", (0, 2.4, 8.2), (0, 1.15, 0), 40)


dict(well=well, coins=coins, stones=stones)[made.STEP]()
