"""The surfaces that garments are put together from."""
import dataclasses

import numpy as np

from . import skin
from .geometry import MIRROR, X, Y, Z, blob, lookup, rings, smooth, sweep, turn
from .skeleton import ARM, ARM_REST, CALF, FINGERS, FOREARM, LEG, OTHER_SIDE, THIGH, UPPER_ARM, chain, on_chain, on_trunk, skeleton


@dataclasses.dataclass
class Patch:
    points: np.ndarray                                         # rows, columns, 3
    weights: np.ndarray                                        # anything that broadcasts to rows, columns, joints
    paint: object                                              # None for bare skin, whose u and v lie in the skin's layout
    u: np.ndarray = None                                       # by default the columns and the rows, evenly spaced
    v: np.ndarray = None
    mesh: str = "cloth"                                        # skin goes into "body", "leg", "foot", "gloves" or "face"
    line: object = 1                                           # the width of the outline, or one width for each row
    shade: float = 1                                           # how much shadow it takes
    flat: bool = False                                         # a feature of the face: columns run to +x, rows upwards
    chains: dict = dataclasses.field(default_factory=dict)     # the places of the swinging bones that its weights name


def both(*patches):
    def right(patch):
        return dataclasses.replace(patch, points=patch.points @ MIRROR, weights=patch.weights[..., OTHER_SIDE],
                                   u=skin.to_right_side(patch.u) if patch.paint is None else patch.u,
                                   chains={"R" + name[1:]: places @ MIRROR for name, places in patch.chains.items()})
    return [*patches, *map(right, patches)]


def tube(build, region, start, end, ease=(0,), paint=None, mesh="cloth"):
    """Returns a stretch of torso, arm or leg, `ease` millimetres off the skin. Cloth is hemmed: its ends turn in to the skin."""
    profile = {"torso": build.torso, "arm": ARM, "leg": LEG}[region]
    stations = [row[0] for row in profile] + (list(np.linspace(start, end, len(ease))) if len(ease) > 3 else [])
    t = np.unique(np.round([start, end, *(s for s in stations if start < s < end)], 3))
    off = np.interp(t, np.linspace(start, end, len(ease)), ease) / 1000
    if mesh == "cloth":
        t, off = np.r_[t[0], t, t[-1]], np.r_[-.003, off, -.003]
    sides = 16 if region == "torso" else 10
    u, v = None, ((t - start) / (end - start))[:, None]
    if paint is None:
        u, v = skin.inside(skin.AREAS[region][0], np.linspace(0, 1, sides + 1), skin.along(region, t)[:, None])
    if region == "torso":
        width, depth, forward = lookup(profile, t)
        points = rings(np.outer(t, Y) + np.outer(forward, Z), np.outer(width + off, X), np.outer(depth + off, Z), sides, 2.3)
        return [Patch(points, on_trunk(t)[:, None], paint, u, v, mesh)]
    upper, lower, lengths = ("L UpperArm", "L Forearm", (UPPER_ARM, FOREARM)) if region == "arm" else ("L Thigh", "L Calf", (THIGH, CALF))
    _, root, axes = skeleton(build)[upper]
    radius = lookup(profile, t)[0] * (build.limb if region == "arm" else 1) + off
    centres = root + np.outer(np.minimum(t, 1) * lengths[0] + np.maximum(t - 1, 0) * lengths[1], axes[:, 0])
    weights = chain(t, upper, (lower, .8, 1.2), *[("L Foot", 1.9, 2.1)] * (region == "leg"))
    return both(Patch(rings(centres, np.outer(radius, axes[:, 2]), np.outer(radius, Z), sides), weights[:, None], paint, u, v, mesh))


def skirt(build, top, length, flare, pleats, paint, ease=.012):
    """Hangs from the hips and follows the thighs, the more the lower."""
    t = np.array([0, 0, .2, .45, .75, 1, 1.01, .5])               # the last two rows are its lining
    height = top - t * length
    width, depth, forward = lookup(build.torso, np.maximum(height, .755))
    off = ease + flare * t ** .9 - np.array([ease, 0, 0, 0, 0, 0, .016, .03])
    points = rings(np.outer(height, Y) + np.outer(forward, Z), np.outer(width + off, X), np.outer(depth + off * 1.1, Z), 32, 2.15)
    points[..., ::2] *= 1 + (pleats * np.outer(t, np.cos(np.arange(33) * np.pi)))[..., None]
    follows = (.68 * smooth(.83, .64, points[..., 1]))[..., None]
    weights = on_trunk(points[..., 1]) * (1 - follows) + chain(points[..., 0], "R Thigh", ("L Thigh", -.1, .1)) * follows
    return [Patch(points, weights, paint, v=np.r_[t[:-1], 1][:, None])]


def shoe(build, paint, size=1.0):
    z, width, height = (np.array([(-.062, 0, .03), (-.055, .03, .085), (-.025, .043, .115), (.02, .046, .115), (.06, .05, .082),
                                  (.10, .05, .07), (.132, .036, .056), (.145, 0, .03)]) * size).T
    points = rings(np.outer(z, Z) + np.outer(height * .42, Y) + .066 * X, np.outer(width, X), np.outer(height * .58, Y), 12, 2.6)
    points[..., 1] = np.maximum(points[..., 1], 0)
    return both(Patch(points, chain(z, "L Foot", ("L Toe0", .04, .11))[:, None], paint, (z[:, None] + .07) / .24, points[..., 1] / .14))


def hands(build):
    wrist = skeleton(build)["L Hand"].place
    palm = blob((.032, 0, 0), (.034, .046, .02), turn(roll=-90))
    back = np.where(palm[..., 2] < 1e-6, .5 + palm[..., 1] / .075, 0)      # Only the back of the hand shows a tattoo.
    patches = [Patch(palm @ ARM_REST.T + wrist, chain(0, "L Hand"), None, *skin.inside(skin.LEFT_HAND, back, (palm[..., 0] + .016) / .096))]
    for number, root, spread, length in FINGERS:
        t = np.array([-.25, .15, .5, .88, 1])
        axes, radius = turn(roll=spread), np.array([.011, .0108, .01, .0088, 0]) * (1.15 if number == "0" else 1)
        points = rings(root + np.outer(t * length, axes[:, 0]), np.outer(radius, axes[:, 1]), np.outer(radius, Z), 4)
        weights = chain(t, "L Hand", (f"L Finger{number}", -.25, .2), (f"L Finger{number}1", .25, .7))
        patches.append(Patch(points @ ARM_REST.T + wrist, weights[:, None], None, *skin.inside(skin.LEFT_FINGERS, .5, t.clip(0)[:, None])))
    return both(*(dataclasses.replace(patch, mesh="gloves", line=.6) for patch in patches))


def bow(centre, size, paint, axes=np.eye(3), tails=True):
    """Returns the points of its strands, each with its paint."""
    loop = sweep([(0, 0, 0, .08), (.6, .1, 0, .35), (1.15, .25, 0, .85), (1.05, .22, 0, .02)], 6, 6, .45)
    tail = sweep([(0, 0, 0, .1), (.3, -.5, .1, .3), (.45, -1.1, .1, .3), (.55, -1.15, .1, .02)], 4, 4, .3)
    halves = [loop, tail] if tails else [loop]
    strands = [blob((0, 0, .08), (.24,) * 3, count=4, sides=6), *halves, *(half @ MIRROR for half in halves)]
    return [(points * size @ axes.T + centre, paint) for points in strands]


def on_chest(build, *strands):
    return [Patch(points, on_trunk(np.minimum(points[..., 1], 1.09)), paint, line=.8) for points, paint in strands]


def sash(build, paint):
    """Returns two ribbons that swing behind the waist."""
    places = np.array([(0, .88, -.115), (0, .8, -.175), (0, .72, -.215), (0, .64, -.24)])
    ribbon = sweep([(.005, .88, -.115, .01), (.04, .8, -.19, .03), (.06, .66, -.23, .04), (.075, .62, -.24, .003)], 8, 4, .2)
    return [Patch(points, on_chain((.88 - points[..., 1]) / .08, "Sash"), paint, line=.7, chains=dict(Sash=places))
            for points in (ribbon, ribbon @ MIRROR)]
