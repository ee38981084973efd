"""The dance stages. Dancers stand around the origin and face z; the camera looks at them from (0, 1.38, 5.8)."""
import numpy as np

import bake
import made
from kit import *
from paint import bell, mix, rgb, smooth
from props import *

STEPS = ["neon", "blossom", "sunset"]


def neon_stage():
    def floor(x, z):
        u, v, radius = x / .9, z / .9, np.hypot(x, z + 1)
        lights = np.array([rgb(color) for color in ("pink", "cyan", "violet", "violet")])[(scatter(u + 31, v) * 4).astype(int)]
        inside = smooth(.47, .43, np.maximum(abs(u % 1 - .5), abs(v % 1 - .5)))
        shine = lights * (inside * (.07 + .5 * (scatter(u, v) > .72)) * smooth(3.7, 3.9, radius) * smooth(13, 6, radius))[..., None]
        for color, ring, width in (("pink", 3.6, .03), ("cyan", 3.3, .012), ("violet", 1.5, .012)):
            shine += rgb(color) * (line(radius - ring, width) + .25 * bell(radius - ring, width * 8))[..., None]
        shine += rgb("#b79cff") * .34 * bell(radius, 2.2)[..., None] + rgb("pink") * (.22 * bell(abs(x) - 1.9, .3) * bell(z + 5, 2.5))[..., None]
        return mix("#1a1248", "#35278a", smooth(3.62, 3.58, radius)), shine

    begin("NeonRooftop", Mood("#8a7cd0", "#4a3c90", "#383048", (.2, 1, .8), "#3a1c68", (14, 90), ("#b0409a", "#5c2688", "#241460", "#0b0820"), True))
    dome(80)
    stars(75, 1100)
    sun(72, 15, 10, 1.1, "#fff1d6", "#b48aff")
    with at(yaw=15, pitch=10, casts=False, hazy=False):
        for x, y, size in (-.3, .35, .3), (.42, .1, .2), (-.05, -.45, .25), (.45, .6, .12), (-.65, -.15, .14):
            prism(arc(size, count=14)[:-1], 0, (x, y, -71.6), "#b7a2c4", glow=True)
    skyline(48, -14, (1, 7), storey=.5)
    ground(floor, disc(13), 1536, walkable=False)
    for step in range(3):
        box((7.4 - step * 1.2, .14, 1.8 - step * .4), (0, step * .14, -5.6 - step * .2), STEEL)
        neon([(x * (3.7 - step * .6), .14 + step * .14, -4.68 - step * .4) for x in (-1, 1)], PARTY[step % 2], .012)
    halo(4.6, (0, 1.7, -6.4), "violet", .5)
    neon(arc(1.95, -38, 218, centre=(0, 1.65, -5.8)), "pink", .04)
    neon(arc(2.3, -32, 212, centre=(0, 1.65, -5.9)), "cyan", .03)
    with node("Star", (0, 1.85, -6)), node("Turning", components=[spinning(24, (0, 0, 1))]):
        neon(closed(star(1.35)), "gold", .022)
    truss((-6.6, 4.15, -5), (6.6, 4.15, -5))
    for side in (-1, 1):
        truss((side * 6.6, 0, -5), (side * 6.6, 4.3, -5))
        speaker((side * 4.1, 0, -4), -side * 18)
        lamp((side * 3, 1.5, -3), ("pink", "cyan")[side > 0], 4.5, .9)
        for n in range(9):
            meter((side * (2.9 + n * .48), 0, -7), color=("pink", "violet", "cyan")[n // 3], height=3.4)
        for n in range(3):
            spotlight((side * (1 + n * 1.9), 3.9, -4.9), color=("violet", "pink", "cyan")[n], lean=-side * n * 7, swing=side * 13 * (-1) ** n, length=5)
        for turn in (100, 70, 40):
            speaker(around(side * turn, 9), 180 + side * turn, color="pink")
    fence([around(turn, 12.6) for turn in range(0, 361, 10)], STEEL)
    return 20001, ("Neon Rooftop", "霓虹天台")


def blossom_stage():
    def floor(x, z):
        radius, turn = np.hypot(x, z + 1), np.arctan2(x, z + 1)
        color = tiles(x / .45, z / 2.4, "#7c5470", "#946480", "#50385c", .02)
        flower = radius - 1.5 - 1.0 * abs(np.cos(turn * 2.5)) ** .7
        color = mix(mix(color, "#d880b4", smooth(.02, -.02, flower) * .7), "white", line(flower, .025) + line(radius - 3.4, .02))
        color = mix(color, "#c8385a", smooth(4.3, 4.33, radius))
        water = mix("#2c3a94", "#6a58c0", patches(x * .6, z * 3, .5) * .7)
        petals = (scatter(x * 5, z * 5) > .93) * smooth(.36, .22, np.hypot(x * 5 % 1 - .5, z * 5 % 1 - .5))
        moonlight = rgb("#ffd9e8") * (bell(x, 1.5) * smooth(4.6, 6, radius) * (z < 0) * patches(x, z * 5, .4) * .55)[..., None]
        return mix(mix(color, water, smooth(4.6, 4.63, radius)), "#ffd0e4", petals), moonlight

    begin("MoonGarden", Mood("#a898dc", "#7460b0", "#40343c", (-.3, 1, .7), "#6a54b4", (12, 60), ("#e08ac0", "#8a5cc0", "#3c3494", "#161450"), True))
    dome(80)
    stars(75, 900, 5)
    sun(70, 0, 3.6, 5, "#f0d8c0", "#ff9ad0")
    ground(floor, disc(16), 1536, walkable=False)
    lathe([(78, -.02), (15.5, -.02)], (0, 0, 0), "#4a48a8", 30)
    for turn in range(20, 341, 20):
        hill(around(turn + 180, chance.uniform(46, 56)), 0, chance.uniform(8, 13), color="#3a3a90", top="#5a4cb0")
    gate((0, 0, -8), 0, .92)
    pagoda((-6.8, 0, -36), 20, .55)
    lamp((0, 2, -1), "#ffe0d0", 6, .3)
    lamp((0, 2, -6), WARM_LIGHT, 5, .7)
    for side in (-1, 1):
        for x, z, size in ((4.7, -7, 1.05), (7.4, -10, 1.2), (5.6, -14, 1.1), (8.5, -3, 1.1), (10, 3, 1.2), (6, 9, 1.1), (12, -16, 1.3)):
            hill((side * x, -.3, z), 0, 2.1, color="#2f7a78", top="#58b08a")
            tree((side * x, .4, z), chance.uniform(0, 360), size, leaves=BLOSSOM, blocks=False, sides=12)
            lamp((side * (x - 1), 2, z + 2), "#ffb0c8", 4, .25)
        stone_lantern((side * 3.3, 0, -3.7))
        garland((side * 1.7, 3.1, -7.8), (side * 6.5, 3.5, -3), .5, ("red", "gold", "pink"), .85, "lantern")
        fence([around(180 + side * turn, 4.45) + (0, 0, -1) for turn in range(24, 100, 15)], "#e04868", .55)
        for _ in range(9):
            place = around(180 + side * chance.uniform(5, 120), chance.uniform(6.2, 11), .08)
            lathe([(.08, -.08), (.2, .08)], place, ["#ffb0d0", "#ffe0ee"], 8, glow=True, two_sided=True)
            halo(.45, place + (0, .1, 0), "gold", .7)
    drifting((0, 3.4, -2.5), "#ffc4dc", 9, "heart", rate=14, seconds=5, rise=-.035, grain=.009)
    return 20002, ("Moon Garden", "月下樱园")


def sunset_stage():
    def floor(x, z):
        radius, turn = np.hypot(x, z + 1), np.arctan2(x, z + 1)
        deck = tiles(x / 2.2, z / .38, "#e8b488", "#f8d0a0", "#b07c68", .025, staggered=True)
        deck = mix(deck, mix("#ff9a7a", CREAM, smooth(-.06, .06, np.sin(turn * 10))), smooth(2.62, 2.58, radius) * .65)
        deck = mix(deck, "#38c0c8", line(radius - 2.7, .08) + line(radius - 4.4, .14))
        color = mix(deck, mix("#f8d8a8", "#ffe8c0", patches(x, z, .7)), smooth(4.55, 4.58, radius))
        shore = -z - 8.5 - np.sin(x * .6) * .5
        return mix(mix(color, "#58c8d0", smooth(0, .5, shore)), "white", line(shore, .14, .1))

    begin("SunsetDeck", Mood("#d8b8c8", "#b088a8", "#503820", (.25, .55, -1), "#ffb090", (25, 110), ("#ffd08a", "#ff9a8a", "#d870b0", "#5a50b8"), True))
    dome(80)
    sun(74, 0, 2.6, 4.4, "#fff6c8", "#ff9a50")
    clouds(66, 20, (6, 17), color="#ffe0c0", shade="#f088a8")
    ground(floor, field(np.linspace(-14, 14, 9), np.linspace(-12, 14, 9)), 1536, walkable=False)
    with at(casts=False, hazy=False):
        sea = field(np.linspace(-80, 80, 17), [60, -12, -20, -35, -80], lambda x, z: x * 0 - .03)
        sheet(sea, (0, 1, 0), mix("#50a0b0", "#f0909c", smooth(-10, -50, sea[..., 2])), glow=True)
        for _ in range(70):
            z = -12 - 55 * chance.random() ** 2
            with at((chance.gauss(0, -z * .055), 0, z), pitch=-90):
                panel((chance.uniform(.02, .07) * -z, z * z * .0007), (0, 0, 0), "#ffe8b0", glow=True)
    for x, z, size in ((-22, -55, 9), (-31, -50, 7), (26, -58, 8)):
        hill((x, -.5, z), 0, size, color="#7a5aa8", top="#a870b0")
    for color, radius in (("pink", 2.5), ("gold", 2.32), ("cyan", 2.14)):
        neon(arc(radius, -25, 205, centre=(0, 1.05, -5.4)), color, .035, 4)
    lamp((0, 2, 0), "#ffe0c0", 7, .35)
    for side in (-1, 1):
        for x, z, height in ((4.9, -6, 3.7), (6.6, -7.2, 4.4), (8, -2, 4.2), (9, 4, 4.6), (5, 9, 4.2)):
            palm((side * x, 0, z), 90 + side * 90, height=height, blocks=False)
        garland((side * 1.2, 3.25, -5.4), (side * 4.4, 3.1, -6), .35, PARTY, .35)
        speaker((side * 3.5, 0, -4.3), -side * 18, .8, color="gold")
        bush((side * 2.6, 0, -5.4), 0, .8, flowers="pink")
        bush((side * 5.2, 0, -4.6), 0, 1, flowers="gold")
        surfboard((side * 4.35, 0, -4.9), -side * 20, color=("pink", "cyan")[side > 0])
        parasol((side * 7.5, 0, 1), color="orange")
    return 20003, ("Sunset Deck", "落日海台")


number, names = dict(neon=neon_stage, blossom=blossom_stage, sunset=sunset_stage)[made.STEP]()
avatar_light()
bake.write()
bake.scene(number, 2, names, ((0, 1.9, 5.8), (0, 1.45, -3), 33), ["createroomicon", "danceroomicon"])
