"""Makes the cats: the one of the baby house and those of the café. A cat is a few rigid parts that turn about their joints."""
import numpy as np

import gltf
import made
from avatars import files
from avatars.geometry import blob, sweep, turn
from avatars.meshes import joined
from avatars.paint import GOLD, INK, PINK, WHITE, band, spot
from avatars.skeleton import chain
from avatars.surfaces import Patch

CREAM, GINGER, GREY = "#fff1dc", "#f2a35c", "#8f8aa8"
KEYS = 17
T = np.linspace(0, 1, KEYS)
WAVE, SLOW = np.sin(T * 2 * np.pi), np.sin(T * 4 * np.pi)
HOP = abs(SLOW)


def parts(coat, patch):
    """Returns (joint, strands about it) for each part."""
    eyes = [blob((side * .032, .012, .066), (.013, .018, .01), count=5, sides=8) for side in (1, -1)]
    gleams = [blob((side * .032 + .004, .02, .076), (.004, .005, .003), count=3, sides=6) for side in (1, -1)]
    ears = [sweep([(side * .035, .05, 0, .028), (side * .048, .082, 0, .018), (side * .058, .105, 0, .002)], 5, 6, .5) for side in (1, -1)]
    head = [(blob((0, .015, .01), (.078, .066, .066), count=9, sides=14), (coat, (spot(.5, .85, .14, .2), patch))),
            *((ear, (patch, (band(.1, .6), PINK))) for ear in ears), *((eye, INK) for eye in eyes), *((gleam, WHITE) for gleam in gleams),
            (blob((0, -.012, .07), (.028, .018, .016)), CREAM), (blob((0, -.002, .086), (.007, .005, .004), count=3, sides=6), PINK)]
    tail = sweep([(0, 0, 0, .014), (0, .03, -.07, .017), (0, .12, -.09, .017), (0, .17, -.05, .003)], 10, 7)
    leg = blob((0, -.032, 0), (.02, .042, .022), count=7, sides=8)
    paw = blob((0, -.066, .006), (.021, .012, .027), count=5, sides=8)
    legs = {f"leg{number}": ((x, .078, z), [(leg, coat), (paw, CREAM)]) for number, (x, z) in enumerate(((.036, .062), (-.036, .062), (.036, -.062), (-.036, -.062)))}
    body = [(blob((0, 0, 0), (.062, .056, .108), count=9, sides=14), (coat, (spot(.5, .3, .2, .16), patch), (spot(0, .6, .2, .2), CREAM), (spot(1, .6, .2, .2), CREAM))),
            (blob((0, .03, .084), (.045, .012, .035)), GOLD)]
    return dict(body=((0, .112, 0), body), head=((0, .165, .098), head), tail=((0, .13, -.1), [(tail, (coat, (band(.75, 1), CREAM)))]), **legs)


def walk(reach, hop):
    legs = {f"leg{n}": (reach * WAVE * (1 if n in (0, 3) else -1), 0, 0) for n in range(4)}
    return legs | dict(tail=(0, 14 * SLOW, 0), head=(4 * SLOW, 0, 0)), hop * HOP


def rest(low, fold, head=0, sway=12):
    """Lies or sits `low` metres lower, with its legs folded."""
    legs = {f"leg{n}": (fold * (1 if n < 2 else -1), 0, 0) for n in range(4)}
    return legs | dict(tail=(0, sway * WAVE, 0), head=(head + 3 * WAVE, 0, 4 * WAVE)), -low + .003 * WAVE


def between(one, other):
    share = (3 * T * T - 2 * T ** 3)

    def way(a, b):
        return tuple(np.broadcast_to(x, T.shape) * (1 - share) + np.broadcast_to(y, T.shape) * share for x, y in zip(a, b))

    still = (0, 0, 0)
    names = one[0] | other[0]
    return {name: way(one[0].get(name, still), other[0].get(name, still)) for name in names}, one[1] * (1 - share) + other[1] * share


STAND, SIT, SLEEP = rest(0, 0), rest(.018, 0, -6), rest(.05, 82, 30, 4)
SIT[0].update(body=(-24, 0, 0), leg2=(-70, 0, 0), leg3=(-70, 0, 0))
EAT = rest(.012, 0, 38)
EAT = EAT[0] | dict(head=(38 + 8 * SLOW, 0, 0)), EAT[1]
ROLL = dict(whole=(0, 0, 360 * T), tail=(0, 20 * WAVE, 0)), .02 * abs(WAVE)
PLAY = dict(leg0=(-70 * HOP, 0, 0), leg1=(-70 * abs(np.sin(T * 4 * np.pi + 1)), 0, 0), head=(-12 + 10 * SLOW, 14 * WAVE, 0), tail=(0, 25 * SLOW, 0), body=(-10 * HOP, 0, 0)), .01 * HOP

CAFE = dict(daiji=(3, "Loop", STAND), zoulu=(.8, "Loop", walk(26, .004)), paobu=(.4, "Loop", walk(42, .02)), dagun=(1.6, "Once", ROLL))
for clip, pose in ("chifan", EAT), ("shuijiao", SLEEP), ("zuoxia", SIT):
    CAFE |= {f"{clip}_qishi": (.6, "Once", between(STAND, pose)), f"{clip}_daiji": (2.4, "Loop", pose), f"{clip}_jieshu": (.6, "Once", between(pose, STAND))}
HOUSE = dict(BBFJ_cat_daiji=(3, "Loop", STAND), BBFJ_cat_zoulu=(.8, "Loop", walk(26, .004)), BBFJ_cat_douxiaomao=(3.6, "Once", PLAY))


def write(name, coats, clips):
    """Each coat is a whole cat below an object of its own; the café hides one of them."""
    file, tracks = gltf.File(), []
    whole = file.add_root(name="whole", translation=(0, 0, 0), children=[])
    for coat_name, colors in coats.items():
        coat = file.add("nodes", name=coat_name, children=[])
        file.json["nodes"][whole]["children"].append(coat)
        for part, (joint, strands) in parts(*colors).items():
            mesh = joined(part, [Patch(points, chain(0, ""), paint, line=.5) for points, paint in strands])
            node = file.add("nodes", name=part, translation=joint, rotation=(0, 0, 0, 1),
                            mesh=files.add_mesh(file, mesh, files.add_material(file, f"{coat_name}_{part}", mesh.texture)))
            file.json["nodes"][coat]["children"].append(node)
            tracks.append((part, node))
    tracks.append(("whole", whole))
    for clip, (seconds, wrap, (angles, lift)) in clips.items():
        keys = [(node, "rotation", files.rotation_keys(turn(*(np.broadcast_to(angle, T.shape) for angle in angles.get(part, (0, 0, 0)))))) for part, node in tracks]
        keys.append((whole, "translation", np.column_stack([T * 0, np.broadcast_to(lift, T.shape), T * 0])))
        files.add_animation(file, clip, seconds, keys, wrap)
    file.write(made.path(f"model/other/{name}.glb"))


if __name__ == "__main__":
    write("bbfj_cat", dict(coat=(CREAM, GINGER)), HOUSE)
    write("cat", dict(KFB_1=(GREY, WHITE), KFB_2=(GINGER, CREAM)), CAFE)
