"""The fireworks that stand in a room until somebody lights them, and what the sky shows then."""
import effect_kit
from kit import *
from props import WOOD

PALETTES = [["pink", "gold", "cyan"], ["cyan", "violet", "gold"], ["gold", "pink", "violet"]]


def rocket(name, quality, colors):
    """A planter with rockets. The better the firework, the more there are."""
    with node(name, active=False, layer=TAPPABLE, tag="Firework", components=[box_collider((1.1, 1.7, 1.1))]):
        lathe([(.3, 0), (.42, .42), (.36, .42), (.3, .36)], (0, 0, 0), [colors[0], "white"], 12, two_sided=True)
        for n in range(quality * 2 - 1):
            with at(around(n * 360 / max(quality * 2 - 2, 1), .17 * (n > 0)), n * 70, 7 * (n > 0)):
                tube([(0, .1, 0), (0, .8, 0)], .018, WOOD, 5)
                drum(.085, .42, (0, .8, 0), colors[n % len(colors)], sides=10)
                lathe([(.12, 1.22), (0, 1.46)], (0, 0, 0), "gold", 10)
                lathe([(.088, .95), (.088, 1.05)], (0, 0, 0), "white", 10)
        marker("TopPos", (0, 1.7, 0))


def salute(name, quality, colors):
    """The rockets rise for a second and a half and open high above the stage."""
    def at_time(piece, seconds, place):
        piece["position"] = list(place)
        piece["components"][0] |= dict(m_duration=seconds + .2, m_loops=False, m_bursts=[burst | dict(m_time=seconds) for burst in piece["components"][0]["m_bursts"]])
        return piece

    pieces = []
    for n in range(quality + 4):
        color, seconds = colors[n % len(colors)], 1.3 + n * .42
        top = around(n * 137, 0 if n == 0 else 7, 31 + n % 3 * 4)
        rising = effect_kit.particles("Rise", "glow", color, [1.0, 1.2], [1.2, 1.3], 1, m_gravity=[0, 0, 0], m_shape="Cone", m_coneAngle=0, m_startSpeed=[top[1] / 1.25] * 2)
        pieces.append(at_time(rising, max(seconds - 1.25, 0), (top[0], 1, top[2])))
        pieces.append(at_time(effect_kit.particles("Flash", "glow", color, [8, 9], [.4, .5], 1, alpha=.5), seconds, top))
        pieces.append(at_time(effect_kit.particles("Light", "glow", color, [28, 32], [1.6, 1.8], 1, alpha=.4), seconds, top))  # It lights the sky.
        for shape, size, speed, count in (("dot", .8, 13, 40), ("twinkle", 1.8, 10, 40), (("star", "heart", "star")[quality - 1], 1.9, 6.5, 26)):
            pieces.append(at_time(effect_kit.particles("Stars", shape, color if shape == "dot" else "party", [size * .7, size], [1.3, 1.9], count,
                                                       m_shape="Sphere", m_radius=.3, m_startSpeed=[speed * .85, speed], m_drag=1.1, m_gravity=[0, -2.4, 0]), seconds, top))
    marker(name, active=False, children=pieces)


def fireworks(places):
    """Those of each quality and what they show, once, and the places at which they may stand."""
    for holder, prefix, piece in (("FireworksPrefab", "Firework", rocket), ("FireworksEffectPrefab", "Salute", salute)):
        with node(holder):
            for quality, colors in enumerate(PALETTES, 1):
                piece(f"{prefix}{quality}", quality, colors)
    with node("FireworksPos"):
        for number, place in enumerate(places):
            marker(str(number), place, number * 50)
    marker("InitFireworkPos", layer=TAPPABLE)
