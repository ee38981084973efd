"""The stages of the idols: their practice room, which is a waiting room too, the throne of the week's champions, and the stage of
the election's playoffs."""
import numpy as np

import bake
import made
from emblems import emblem
from kit import *
from paint import bell, mix, rgb, smooth
from props import *

STEPS = ["practice", "throne", "playoff"]
SHOWN = 1 << 0 | 1 << STAGE | 1 << 22  # The idols themselves are on the default layer, and their shadows on that of characters.


def camera(name, place, pitch, field_of_view, mood, *more):
    marker(name, place, 180, pitch, components=[dict(kind="Camera", m_fieldOfView=field_of_view, m_near=.2, m_far=300, m_order=-1, m_layers=SHOWN,
                                                     m_clear="Color", m_background=rgba(mood.sky[-1])), *more])


def practice_room():
    wide, back, high = 5.6, -4.6, 3.7
    mood = Mood("#b8a4dc", "#8468b8", "#403848", (-.2, 1, .7), "#5a3c98", (20, 90), ("#ff9ac8", "#8a5cd0", "#3a2c98", "#1a1660"), True)

    def floor(x, z):
        boards = tiles(x / 2.4, z / .22, "#c8906c", "#e4b088", "#a8785c", .014, staggered=True)
        radius = np.hypot(x, z)
        boards = mix(boards, "#fff0f8", (line(radius - 2.5, .03) + line(radius - 2.34, .012)) * .8)
        shine = rgb("pink") * (.22 * bell(x + 3, 1.2) * bell(z + 3, 1.6))[..., None] + rgb("cyan") * (.2 * bell(x - 3, 1.2) * bell(z + 3, 1.6))[..., None]
        return boards, shine + rgb("#fff0e0") * (.16 * bell(radius, 2.6))[..., None]

    begin("IdoDance_Waiting", mood, walkable=.125)
    avatar_light()
    dome(120)
    stars(110, 500, 4)
    skyline(54, -30, (-4, 5), storey=.8)
    ground(floor, field(np.linspace(-wide, wide, 5), np.linspace(back, 4.2, 5)), 1536)
    box((2 * wide, .5, 8.8), (0, -.52, -.2), STEEL)

    # The back wall is a mirror between two neon columns, with the barre before it.
    obstacle((2 * wide, 12, .3), (0, 0, back))
    box((2 * wide, high, .2), (0, 0, back - .1), "#5a3f9c")
    for column in range(6):
        x = (column - 2.5) * 1.22
        for row, (shade, height) in enumerate((("#8f86d8", .9), ("#a8a4ec", .9), ("#c4c4fa", .9))):
            panel((1.18, height - .02), (x, .55 + row * .9, back + .02), mix(shade, "white", .06 * (column % 2)), glow=True)
        with at((x - .3, 1.5, back + .03), roll=-24):
            panel((.07, 2), (0, 0, 0), "white", glow=True, alpha=.16)
            panel((.025, 2), (.11, 0, 0), "white", glow=True, alpha=.12)
    tube([(-3.6, .95, back + .25), (3.6, .95, back + .25)], .03, "#ffd9a0")
    for x in (-3.6, -1.2, 1.2, 3.6):
        tube([(x, .95, back + .25), (x, .95, back)], .02, "#ffd9a0", 4)
    emblem((0, 3.36, back + .06), shapes=(star, heart, star), color="pink", size=.19)
    for side, color in ((-1, "pink"), (1, "cyan")):
        neon([(side * 3.82, .1, back + .08), (side * 3.82, 3.3, back + .08)], color, .025)
        neon([(side * 3.95, .1, back + .08), (side * 3.95, 3.3, back + .08)], "white", .01)
        lamp((side * 3.4, 1.6, back + 1), color, 3.6, .8)

        # The side walls have windows towards the city.
        obstacle((.3, 12, 11.2), (side * wide, 0, .9))
        for z in np.arange(back + .3, 4, 2.15):
            box((.18, high, .3), (side * wide, 0, z), "#6a4cb0")
            neon([(z - .9, 3.1, 0), (z + .9, 3.1, 0)], color, .001)
        box((.2, .75, 8.7), (side * wide, 0, -.2), "#6a4cb0")
        box((.2, .35, 8.7), (side * wide, high - .35, -.2), "#6a4cb0")
        speaker((side * 4.5, 0, -3.6), -side * 30, color=color)
        obstacle((.9, 1.8, .7), (side * 4.5, 0, -3.6), -side * 30)
        sofa((side * 4.7, 0, .4), -side * 90, color=("#ff7fb0", "#58c8e8")[side > 0], pillow="gold")
        potted_plant((side * 4.9, 0, -1.7))
        potted_plant((side * 4.9, 0, 2.6))
        truss((side * 3.4, high, -2.2), (side * .2, high, -2.2))
        for n in range(2):
            spotlight((side * (1.1 + n * 1.6), high - .2, -2.2), color=(color, "gold")[n], lean=-side * (6 + n * 8), swing=side * 9, length=3.6)
    garland((-wide, 3.3, -2), (wide, 3.3, -2), .35, PARTY, .5)

    # The front has windows too. They are seen from inside only, since cameras look in through them.
    obstacle((2 * wide, 12, .3), (0, 0, 6.5))  # This keeps them near.
    with at((0, 0, 4.15), 180, casts=False):
        panel((2 * wide, .75), (0, .375, 0), "#6a4cb0")
        panel((2 * wide, .35), (0, high - .175, 0), "#6a4cb0")
        for x in np.linspace(-wide + .1, wide - .1, 6):
            panel((.28, high), (x, high / 2, .01), "#7a5ac0")

    # Between rehearsals the trophies and the plan for the next gig stand at the sides.
    for n, color in enumerate(("gold", "silver", "#e0a070")):
        x = -4.5 + n * .34
        lathe([(.1, 0), (.03, .06), (.03, .14), (.12, .3), (.13, .34)], (x, 1.16, back + .22), color if color != "silver" else "#d8dcf0", 10)
    box((1.2, .06, .34), (-4.16, 1.1, back + .2), WOOD)
    camera("Camera_ouxiang_tonggao", (0, 1.32, 6.2), 3, 32, mood, animation(clip(
        "tonggao", ("", "position", [[0, 0, 1.32, 6.2], [1.2, -1.6, 1.25, 6.9]]), wrap="ClampForever"), plays=False))
    camera("Camera_ouxiang_lianxishi", (0, 1.5, 7), 4, 34, mood)
    marker("CrashLandingPos")
    bake.write()
    bake.scene(52001, 52, ("Idol Studio", "偶像练习室"), ((1.8, 1.9, 5.8), (0, 1.2, -3), 38), ["createroomicon", "danceroomicon"], bake.WAITING_ROOM_POINTS)


@prop
def throne_chair(color, height, crown=False):
    """The sitter's hips are at a height of 0.5 above the place."""
    box((.95, .42, .8), (0, 0, -.05), mix(color, "white", .1))
    cushion((.86, .16, .74), (0, .36, 0), "#c83468")
    for side in (-1, 1):
        box((.14, .7, .74), (side * .5, 0, -.05), "#ffd98a")
        ball((.1, .1, .1), (side * .5, .76, .26), "#fff0c0", sides=8)
    with at((0, 0, -.42)):
        prism(arch(1.0, height), .14, (0, 0, 0), "#ffd98a")
        prism(arch(.8, height - .12), .04, (0, .02, .08), "#c83468")
        neon(arc(.5, 0, 180, 16, (0, height - .5, .1)), color, .016)
        prism(star(.2), .06, (0, height + .14, .04), "gold", glow=True)
        halo(.6, (0, height + .14, .1), "gold", .5)
        if crown:
            for n in (-1, 0, 1):
                lathe([(.09, 0), (0, .3 + .08 * (n == 0))], (n * .24, height + .06, 0), "#fff0b0", 6, glow=True)


def throne():
    mood = Mood("#c8a8e0", "#8c5cb0", "#584048", (.1, 1, .9), "#5a2c80", (18, 80), ("#ffb060", "#d8509a", "#5c2890", "#220e50"), True)

    def floor(x, z):
        radius, turn = np.hypot(x, z + 1), np.arctan2(x, z + 1)
        rays = smooth(-.1, .1, np.sin(turn * 16)) * smooth(1, 7, radius)
        color = mix("#4a2484", "#6c38ac", rays)
        color = mix(color, "gold", (line(radius - 3.4, .04) + line(radius - 5.2, .025)) * .9)
        carpet = smooth(1.12, 1.08, abs(x)) * (z > 0)
        color = mix(mix(color, "#c02c60", carpet), "gold", line(abs(x) - 1.04, .03) * (z > 0))
        return color, rgb("gold") * (.3 * bell(radius, 2.8))[..., None]

    begin("OuXiangWangZuo", mood)
    avatar_light()
    dome(80)
    stars(75, 900, 2)
    ground(floor, disc(12), 1536, walkable=False)
    for step, (radius, height) in enumerate(((3.0, .3), (2.3, .3), (1.75, .4), (1.3, .5), (.95, .35))):
        base = sum((.3, .3, .4, .5, .35)[:step])
        drum(radius, height, (0, base, -1.9), "#7a48c0", mix("#9a68e0", "#ffd0e8", step * .16), sides=40)
        neon([(x, y, 0) for x, y, _ in arc(radius, count=4)][:1] * 2, "gold", .001)
        with at((0, base + height, -1.9), pitch=90):
            tube(arc(radius), .02, "#ffe9a0", glow=True)
    halo(4.4, (0, 2.9, -4.4), "#ff90c8", .5)
    for radius, color in ((2.7, "gold"), (3.05, "pink"), (3.35, "cyan")):
        neon(arc(radius, -12, 192, centre=(0, 1.9, -4.2)), color, .03)
    with node("Star", (0, 4.75, -4.1)), node("Turning", components=[spinning(20, (0, 0, 1))]):
        neon(closed(star(.62)), "gold", .02)
    lamp((0, 3, 1), "#ffe0b8", 6, .6)
    for side in (-1, 1):
        lathe([(1.35, 0), (1.35, .3)], (side * 2.75, 0, .1), "#7a48c0", 32)
        drum(1.35, .02, (side * 2.75, .3, .1), "#9a68e0", "#b888f0", sides=32)
        with at((side * 2.75, .31, .1), pitch=90):
            tube(arc(1.35), .018, ("#ff9ad0", "#8af0ff")[side > 0], glow=True)
        for n, x in enumerate((4.6, 5.7, 6.8)):
            lathe([(.3, 0), (.2, .25), (.2, 4.2), (.34, 4.5)], (side * x, 0, -2.6 - n * .5), "#f0d8ff", 12)
            neon([(side * x - .26, .4, -2.3 - n * .5), (side * x - .26, 4, -2.3 - n * .5)], PARTY[n], .012)
            lamp((side * x, 2, -1.8), PARTY[n], 3, .4)
        for n in range(3):
            spotlight((side * (1.2 + n * 1.7), 5.6, -2.8), color=("gold", "pink", "violet")[n], lean=-side * (4 + n * 8), swing=side * 10 * (-1) ** n, length=6)
        garland((side * .6, 5, -4), (side * 7, 4.6, -3), .6, ("gold", "pink"), .6)
    throne_chair((0, 1.85, -1.95), 0, color="gold", height=1.95, crown=True)
    throne_chair((-2.75, .32, .05), 12, color="pink", height=1.6)
    throne_chair((2.75, .32, .05), -12, color="cyan", height=1.6)
    throne_chair((0, .02, 1.15), 0, .92, color="violet", height=1.25)
    # The window puts the buttons of a seat at these places. The first ones stand beside their seat, because the last seat is below it.
    with node("Chair"):
        for seat, place in enumerate(((1.72, 2.9, -1.1), (-2.75, .1, .9), (2.75, .1, .9), (0, -.15, 1.9)), 1):
            marker(f"Chair_{seat}", place)
    drifting((0, 3.4, 0), "gold", 12, rate=12, seconds=5, rise=-.02, grain=.01)
    camera("Camera", (0, 2.25, 10.2), 3.9, 32.5, mood)
    bake.write()


def playoff():
    """The dancers stand around the origin. At the end the round raises the node "wutai" with the winner on it."""
    def floor(x, z):
        radius, turn = np.hypot(x, z), np.arctan2(x, z)
        rays = smooth(-.1, .1, np.sin(turn * 12)) * smooth(.9, 1.4, radius) * smooth(5.6, 5, radius)
        color = mix("#3a1c78", "#5a30a8", rays)
        color = mix(color, "gold", line(radius - 3.5, .04) + line(radius - 5.6, .05) + line(radius - .98, .02))
        shine = rgb("pink") * (line(radius - 3.3, .02) + .3 * bell(radius - 5.6, .4))[..., None]
        return mix("#1c1040", color, smooth(5.72, 5.68, radius)), shine + rgb("#ffd0f0") * (.34 * bell(radius, 2.6))[..., None]

    mood = Mood("#b49ce0", "#6c48b0", "#40304c", (.1, 1, .8), "#4a2080", (16, 90), ("#ff8fc0", "#a04cc8", "#40249a", "#120a34"), True)
    begin("IdoDance", mood)
    avatar_light()
    dome(80)
    stars(75, 1200, 6)
    ground(floor, disc(13), 1536, walkable=False)
    with node("wutai"):
        drum(.9, 1.1, (0, -1.09, 0), "#ffd98a", "#fff0c8", sides=40)
        with at((0, .015, 0), pitch=90):
            tube(arc(.9), .02, "#ffffff", glow=True)
    for step, (width, color) in enumerate(((9.4, "#5a2ca0"), (7.8, "#7440c0"), (6.2, "#8f58dc"))):
        box((width, .3, 1.2), (0, step * .3, -5.2 - step * .7), color)
        neon([(x * width / 2, .3 + step * .3, -4.58 - step * .7) for x in (-1, 1)], PARTY[step], .014)
    # A crown of light over a wall of screens.
    for column in range(-3, 4):
        panel((1.5, 2.6), (column * 1.62, 2.5 + .3 * (column % 2), -7.6), ("#ff8fc0", "#b48cff", "#7fd8ff")[column % 3], glow=True, alpha=.5)
        panel((1.3, .9), (column * 1.62, 1.6 + 1.6 * (column % 2), -7.55), "white", glow=True, alpha=.22)
    emblem((0, 4.75, -7.2), shapes=(star, star, heart, star, star), color="gold")
    halo(6, (0, 3, -7.8), "pink", .55)
    with node("Star", (0, 6, -7)), node("Turning", components=[spinning(18, (0, 0, 1))]):
        neon(closed(star(.7)), "gold", .025)
    truss((-7, 5.6, -5.2), (7, 5.6, -5.2))
    lamp((0, 3, 1), "#ffe0f0", 6, .5)
    for side in (-1, 1):
        truss((side * 7, 0, -5.2), (side * 7, 5.7, -5.2))
        speaker((side * 5.4, 0, -4.4), -side * 20, 1.1)
        lamp((side * 3.4, 1.5, -3), ("pink", "cyan")[side > 0], 4.5, .8)
        for n in range(3):
            spotlight((side * (1.2 + n * 2), 5.4, -5.1), color=("gold", "pink", "violet")[n], lean=-side * n * 7, swing=side * 14 * (-1) ** n, length=6)
        garland((side * 1, 5.2, -6.8), (side * 7, 4.8, -4), .6, ("gold", "pink", "cyan"), .6)
        # The fans hold up their lights.
        for n in range(46):
            place = around(side * chance.uniform(30, 150), chance.uniform(7.4, 12), chance.uniform(.7, 1.1))
            neon([place, place + (chance.uniform(-.06, .06), .3, 0)], PARTY[n % len(PARTY)], .02)
    drifting((0, 4.4, -1), "gold", 10, rate=12, seconds=5, rise=-.03, grain=.01)
    camera("camera_start", (-3.4, 3.2, 8.4), 8, 34, mood, animation(clip(
        "start", ("", "position", [[0, -3.4, 3.2, 8.4], [1.6, 2.2, 2.4, 7.6], [3.4, 0, 1.5, 6]]), wrap="ClampForever")))
    camera("camera_showtime", (0, 1.3, 5.2), 2, 32, mood, animation(clip(
        "showtime", ("", "position", [[0, -1.2, 1.2, 5.6], [2, 1.2, 1.35, 5], [4, -1.2, 1.2, 5.6]]))))
    camera("camera_end", (0, 1.5, 7.4), 3, 32, mood, animation(clip(
        "end", ("", "position", [[0, 0, 1.2, 7.6], [1.2, 0, 1.5, 6.4], [7, 0, 2.3, 6]]), wrap="ClampForever")))
    bake.write()


dict(practice=practice_room, throne=throne, playoff=playoff)[made.STEP]()
