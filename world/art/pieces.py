"""Chunky shapes with round edges, for small things: on top of those of the stages' kit."""
import numpy as np

from kit import *

CREAM, PAPER, SHADE, WOOD, PLUM = "#fff4e0", "#fffaf2", "#d9cdea", "#c98a52", "#4a2f7a"
PINK, VIOLET, CYAN, GOLD, RED, MINT, BLUE = "#ff6fa8", "#8f6bff", "#5fdcff", "#ffcf57", "#ff5566", "#5ce0a8", "#5a9bff"


def surface(points, color, **more):
    """A closed surface through a grid of points, smoothly lit."""
    points = np.asarray(points, float)
    normals = np.cross(np.gradient(points, axis=0), np.gradient(points, axis=1))
    weak = np.linalg.norm(normals, axis=-1) < 1e-9
    outwards = points - points.mean((0, 1))
    normals = np.where(weak[..., None], outwards, unit(normals))
    if (normals * outwards).sum() < 0:
        normals = np.where(weak[..., None], outwards, -normals)
    sheet(points, unit(normals), color, **more)


def block(size, place, color, top=None, bevel=.07, taper=1.0):
    """A box with round edges that stands on the place. It is lighter, or 'top', on its upper side."""
    half, r = np.array(size) / 2, min(bevel, min(size) / 2.01)
    quarter = np.linspace(0, TAU / 4, 5)
    turn = np.concatenate([quarter + TAU / 4 * n for n in range(4)] + [[TAU]])
    corner = np.concatenate([np.repeat([[1, 1], [1, -1], [-1, -1], [-1, 1]], 5, 0), [[1, 1]]])
    up = np.concatenate([[-TAU / 4], quarter - TAU / 4, quarter, [TAU / 4]])
    inset = np.array([0, *[1] * 10, 0])[:, None]
    directions = np.stack([np.sin(turn) * np.cos(up)[:, None], np.sin(up)[:, None] + 0 * turn, np.cos(turn) * np.cos(up)[:, None]], -1)
    level = np.concatenate([[-1] * 6, [1] * 6])[:, None] + 0 * turn
    centre = np.stack([corner[:, 0] * inset * (half[0] - r), level * (half[1] - r), corner[:, 1] * inset * (half[2] - r)], -1)
    points = centre + directions * r
    points[..., ::2] *= 1 + (taper - 1) * (points[..., 1:2] / size[1] + .5)
    lit = mix(color, "white", np.array(.3)) if top is None else rgb(top)
    sheet(points + place + (0, half[1], 0), directions, mix(color, lit, smooth(.5, .9, directions[..., 1])))


def puff(outline, depth, place, color, top=None, rim=.45):
    """A cushion with this outline in x and y. A larger 'rim' makes it fuller."""
    outline = closed(np.array([(x, y, 0) for x, y, *_ in outline], float))
    angle = np.linspace(0, TAU / 2, 15)[:, None, None]
    points = np.sin(angle) ** rim * outline - np.cos(angle) * np.array([0, 0, depth / 2])
    low, high = outline[:, 1].min(), outline[:, 1].max()
    shade = color(points) if callable(color) else color if top is None else mix(color, top, (points[..., 1] - low) / (high - low))
    surface(points + place, shade)


def rounded(outline, steps=6, share=.3):
    """Cuts the corners of an outline into curves."""
    outline = np.array([(x, y) for x, y, *_ in outline], float)
    before, after = np.roll(outline, 1, 0), np.roll(outline, -1, 0)
    t = np.linspace(0, 1, steps)[:, None, None]
    one, other = outline + (before - outline) * share, outline + (after - outline) * share
    curve = one * (1 - t) ** 2 + 2 * outline * t * (1 - t) + other * t * t
    return curve.transpose(1, 0, 2).reshape(-1, 2)


def star_puff(radius, place=(0, 0, 0), color=GOLD, top="#ffe99a", depth=.34, inner=.56):
    puff(rounded(star(radius, inner), share=.34), depth * radius * 2, place, color, top)


def heart_puff(radius, place=(0, 0, 0), color="#ff4f8e", top="#ff8fb8", depth=.36):
    puff(heart(radius), depth * radius * 2, place, color, top, .5)


def shine(place, size=(.07, .035), lean=35):
    """A white gleam on a surface that faces the viewer."""
    with at(place, roll=lean):
        ball((size[0], size[1], .01), (0, 0, 0), "white", sides=10, glow=True)


def ribbon_bow(color=GOLD, size=1.0):
    """Two loops, a knot and two tails."""
    with at(scale=size):
        for side in (-1, 1):
            loop = [(0, 0, 0), (side * .14, .15, .02), (side * .34, .17, 0), (side * .38, .03, 0), (side * .2, -.02, .02), (0, 0, 0)]
            curve = np.array([np.interp(np.linspace(0, 5, 22), range(6), part) for part in np.array(loop).T]).T
            tube(curve, .055, color, 6)
            ball((.15, .075, .05), (side * .2, .075, 0), mix(color, "#b0602a", np.array(.45)), sides=10)
        ball((.085, .08, .085), (0, .02, .03), mix(color, "white", np.array(.3)), sides=10)


def twinkle(radius, place, color=GOLD, top="#fff3b8"):
    puff(rounded(arc(radius, 90, 450, 8)[:-1] * np.tile([[1], [.34]], (4, 1)), share=.25), radius * .5, place, color, top)
