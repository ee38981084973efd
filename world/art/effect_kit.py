"""The kit of effects. Each operation of Kit returns the template nodes of one piece.

A size is the piece's width: in pixels for a window, in metres for a scene.
"""
import re

from PIL import Image

import made
import paint
from paint import mix, rgba

SHAPES = ["glow", "ring", "star", "dot", "twinkle", "heart", "confetti", "note"]  # the tiles of effect/kit/sheet.png
PARTY = ["cyan", "violet", "pink", "gold", "green"]  # the colour "party"
PIXEL = 2 / 720  # in world units, below the interface's root
ADDED, BLENDED = "Unlit/Additive", "Unlit/Transparent"


def keys(*pairs):
    return [dict(m_time=time, m_value=value) for time, value in pairs]


def fade(rise, hold):
    return keys(*[(0, [1, 1, 1, 0])] * (rise > 0), (rise, [1, 1, 1, 1]), (hold, [1, 1, 1, 1]), (1, [1, 1, 1, 0]))


def between(value, spread=0.0):
    return [value * (1 - spread), value * (1 + spread)]


def particles(name, shape, color, size, life, count=0, rate=0, alpha=1.0, texture=None, **settings):
    """A system that sends a count of particles once, or a rate of them for ever."""
    if color == "party":
        start = dict(m_mode="RandomColor", m_gradient=keys(*((n / (len(PARTY) - 1), rgba(c, alpha)) for n, c in enumerate(PARTY))))
    else:
        start = dict(m_color=rgba(color, alpha))
    system = dict(kind="ParticleSystem", m_loops=rate > 0, m_duration=1 if rate else .1, m_rate=rate, m_startLifetime=life,
                  m_bursts=[dict(m_count=count)] * (count > 0), m_startSpeed=[0, 0], m_startSize=size, m_startColor=start,
                  m_colorOverLife=fade(.2 if rate else 0, .5))
    if not texture:
        system["m_sheet"] = dict(m_isEnabled=True, m_tilesX=4, m_tilesY=2, m_frameOverTime=[SHAPES.index(shape) / len(SHAPES)] * 2)
    renderer = dict(kind="ParticleRenderer", m_textureName=texture or "effect@kit@sheet", m_shader=ADDED if shape == "glow" else BLENDED)
    return dict(name=name, components=[system | settings, renderer])


def animation(wrap, *tracks):
    return dict(kind="Animation", m_playsAutomatically=True, m_clips=[dict(name="play", wrap=wrap, tracks=list(tracks))])


def plane(name, shape, texture, color, scale, alpha=1.0, shader=ADDED, **more):
    renderer = dict(kind="MeshRenderer", m_shape=shape, m_shader=shader, m_textureName=texture, m_color=rgba(color, alpha))
    return dict(name=name, scale=scale, components=[renderer], **more)


class Kit:
    def __init__(self, place):
        self.place, self.in_window = place, place.startswith("ui/")

    def burst(self, color, size, shape="star", count=9, seconds=.5):
        """A flash, a ring and flying shapes, once."""
        flying = dict(m_shape="Circle" if self.in_window else "Sphere", m_radius=size * .05, m_drag=2.5 / seconds,
                      m_startSpeed=between(size * 1.4 / seconds, .35), m_startAngle=[-30, 30], m_spin=[-160, 160])
        main = "gold" if color == "party" else color
        return [particles("Flash", "glow", main, between(size * 1.1), between(seconds * .7), 1, m_sizeOverLife=keys((0, .6), (.3, 1))),
                *self.ring(main, size * .9, seconds * .8),
                particles("Shapes", shape, color, between(min(size * .15, 44), .35), between(seconds, .2), int(count), **flying),
                particles("Sparks", "twinkle", "white", between(min(size * .13, 40), .4), between(seconds * .8, .3), int(count), **flying)]

    def ring(self, color, size, seconds=.4, rate=0):
        """A ring that widens: once, or at a rate."""
        return [particles("Ring", "ring", color, between(size * 1.2), between(seconds), int(not rate), rate,
                          m_sizeOverLife=keys((0, .3), (.35, .8), (1, 1)), m_colorOverLife=fade(0, .3))]

    def glow(self, color, size, alpha=.6):
        """A soft light that pulses."""
        return [particles("Glow", "glow", color, between(size * 1.3, .08), between(1.0), 1, 1.5, alpha)]

    def sparkle(self, color, size, shape="twinkle", rate=10, seconds=.9, rise=0.0, grain=.16):
        """Shapes that keep appearing within the size. They drift up by 'rise' sizes a second, or down."""
        return [particles("Sparkle", shape, color, between(size * grain, .45), between(seconds, .3), 0, rate,
                          m_shape="Circle" if self.in_window else "Sphere", m_radius=size * .3, m_startSpeed=[-size * .15, size * .25],
                          m_gravity=[0, size * rise * 2, 0], m_drag=1, m_startAngle=[-20, 20],
                          m_spin=[-200, 200] if shape == "confetti" else [-25, 25], m_sizeOverLife=keys((0, .2), (.3, 1), (1, .5)))]

    def trail(self, color, size, seconds=.35):
        """A ribbon behind the moving object."""
        ribbon = dict(kind="TrailRenderer", m_shader=ADDED, m_textureName="effect@kit@streak", m_time=seconds,
                      m_startWidth=size * (PIXEL if self.in_window else 1), m_minVertexDistance=.02,
                      m_startColor=rgba(mix(color, "white", .4)), m_endColor=rgba(color, 0))
        return [dict(name="Trail", components=[ribbon]), *self.glow(color, size * 1.4)]

    def beam(self, color, size, height=0.0, lean=0.0, sway=0.0, alpha=.7):
        """A cone of light that falls from a height onto the origin."""
        height = height or size * 2.4
        cone = plane("Cone", "Quad", "effect@kit@beam", color, [size * 1.5, height * 1.1, 1], alpha, position=[0, -height * .55, 0])
        swing = dict(property="rotation", keys=[[beat * 1.1, 0, 0, lean + sway * (-1) ** beat] for beat in range(3)])
        return [dict(name="Beam", position=[0, height, 0], angles=[0, 0, lean], children=[cone],
                     components=[animation("Loop", swing)] * (sway != 0))]

    def streak(self, color, size, height=24.0):
        """A bar of light along x that flickers."""
        flicker = dict(path="Bar", property="scale", keys=[[n * .08, size, height * share, 1] for n, share in enumerate((1, .7, 1.1, .8, 1))])
        bar = plane("Bar", "Quad", "effect@kit@streak", mix(color, "white", .25), [size, height, 1])
        return [dict(name="Streak", children=[bar], components=[animation("Loop", flicker)])]

    def aura(self, color, size, seconds=0.0):
        """A ring on the floor that turns. With seconds it shrinks away in that time."""
        turning = dict(property="rotation", between="Linear", keys=[[n, 0, n * 90, 0] for n in range(5)])
        shrinking = dict(property="scale", keys=[[0, .4, 1, .4], [seconds * .2, 1, 1, 1], [seconds * .6, .85, 1, .85], [seconds, 0, 1, 0]])
        disc = plane("Disc", "Plane", "effect@kit@aura", color, [size, 1, size], shader=BLENDED)
        return [dict(name="Aura", position=[0, .03, 0], children=[disc],
                     components=[animation("ClampForever", shrinking) if seconds else animation("Loop", turning)])]

    def halo(self, color, size):
        """A bold ring in a window that turns. Unlike particles, it follows its parent's scale exactly."""
        turning = dict(property="rotation", between="Linear", keys=[[n * .5, 0, 0, n * -90] for n in range(5)])
        disc = plane("Disc", "Quad", "effect@kit@halo", color, [size * 1.25, size * 1.25, 1], shader=BLENDED)
        return [dict(name="Halo", children=[disc], components=[animation("Loop", turning)])]

    def ball(self, color, size):
        """A shining ball that stays."""
        return [plane("Ball", "Sphere", "", mix(color, "white", .35), [size] * 3, shader=BLENDED), *self.glow(color, size * 2.6, .8)]

    def shade(self, color, size, height=0.0, alpha=.7):
        """A veil that is clear in its middle."""
        return [plane("Shade", "Quad", "effect@kit@shade", color, [size, height or size, 1], alpha, BLENDED)]

    def word(self, color, size, text, seconds=.8, delay=0.0):
        """Lettering that pops up and leaves after the seconds; with 0 it stays. The size is its height.

        In a window it waits for the delay, and it is the child "size/au_perfect", whose unit is 80 pixels. There a text of the
        form "English|中文" follows the game's language.
        """
        text, _, chinese = text.partition("|")
        place = "effect/words/" + re.sub(r"\W+", "_", f"{self.place}_{text}".lower())
        picture, texture = paint.word(text.replace(" ", "  "), color, 128 if size < 130 else 256), place.replace("/", "@")
        wide = picture.width / picture.height
        if not self.in_window:  # A particle faces every camera, but is square.
            square = Image.new("RGBA", (picture.width,) * 2)
            paint.put(square, picture, picture.width / 2, picture.width / 2)
            square.save(made.path(place + ".png"))
            return [particles("Word", None, "white", between(size * wide), between(seconds), 1, texture=texture, m_gravity=[0, size, 0],
                              m_sizeOverLife=keys((0, .4), (.12, 1.15), (.25, 1)), m_colorOverLife=fade(0, .75))]
        followers = []
        if chinese:
            name = re.sub(r"\W+", "_", text.lower())
            followers = [dict(kind="LocalizedTextureLoader", m_subFolder="words", m_name=name)]
            other, texture = paint.word(chinese, color, picture.height), ""  # The loader sets it.
            size_of_both = max(picture.width, other.width), picture.height
            for folder, one in (("english/image", picture), ("image", other)):
                shared = Image.new("RGBA", size_of_both)
                shared.paste(one, ((shared.width - one.width) // 2, 0))
                shared.save(made.path(f"{folder}/words/{name}.png"))
            wide = shared.width / shared.height
        else:
            picture.save(made.path(place + ".png"))
        pop = [[0, .5, .5, 1], [.07, 1.2, 1.2, 1], [.16, 1, 1, 1]] + [[seconds - .1, 1, 1, 1], [seconds, 1.25, .0001, 1]] * (seconds > 0)
        track = dict(property="scale", keys=pop)
        if delay:
            unseen = [[time, .0001, .0001, 1] for time in (0, delay - .01)]
            track = dict(property="scale", between="Linear", keys=unseen + [[time + delay, *scale] for time, *scale in pop])
        letters = plane("Letters", "Quad", texture, "white", [size * wide / 80, size / 80, 1], shader=BLENDED)
        letters["components"] += followers
        letters["position"] = [0, 0, -.5]  # The nearest piece of an effect covers the others, but no window above it.
        return [dict(name="size", children=[dict(name="au_perfect", scale=[80, 80, 80], children=[letters])],
                     components=[animation("ClampForever", track)])]
