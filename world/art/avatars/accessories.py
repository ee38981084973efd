"""Rigid things: accessories, wings and mounts. Each is made in the axes of the figure, about the anchor of its slot.

A maker returns the strands of each of its nodes as {node: [(points, paint)]}.
"""
import collections

import numpy as np

from .face import in_room
from .geometry import MIRROR, X, blob, heart_outline, hoop, lathe, mirrored, pillow, smooth, star_outline, sweep, turn
from .paint import COAL, INK, WHITE, band, fade, scallops, spot, stripes
from .skeleton import ARM_REST, skeleton
from .surfaces import bow

Anchor = collections.namedtuple("Anchor", "bone place")


def beside(bone, offset=(0, 0, 0)):
    return Anchor(bone, lambda build: skeleton(build)[bone].place + offset)


def sides(name, bone, offset):
    return {f"Left{name}": beside(f"L {bone}", np.array(offset)), f"Right{name}": beside(f"R {bone}", MIRROR @ offset)}


MIDDLE_OF_HEAD = Anchor("Head", lambda build: in_room(build, (0, 0, 0)))
ANCHORS = dict(Top=MIDDLE_OF_HEAD, Head=MIDDLE_OF_HEAD, Earrings=MIDDLE_OF_HEAD, Wing=beside("Spine1", (0, .06, -.11)),
               Tail=beside("Pelvis", (0, .04, -.09)), Ring=beside("R Finger2", MIRROR @ ARM_REST @ (.012, 0, 0)),
               Badge=beside("Spine1", (.06, .08, .105)), Leglet=beside("L Calf", (0, -.25, 0)), Finish=beside("Pelvis"),
               **sides("Shoulder", "Clavicle", (.12, .06, 0)), **sides("Bangle", "Hand", ARM_REST @ (-.025, 0, 0)),
               **sides("Hand", "Hand", ARM_REST @ (.055, 0, .022)))
WING_NODES = "left", "right"
SEAT, PILLION = .6, -.48                                        # A rider's hips are this high, and a passenger sits this far behind.


def painted_alike(paint, *grids):
    return [(points, paint) for points in grids]


def crown(main, gem):
    tilt, middle = turn(-8, 0, 14), np.array([-.07, .27, .01])
    points = lathe((0, 0, 0), [(0, 0), (0, .07), (.02, .07), (.085, .092), (.02, .06), (.02, 0)], sides=12)
    points[3, 1::2] = points[3, 1::2] * (.88, .5, .88)
    gems = [blob(tilt @ place + middle, (.012,) * 3, count=5, sides=6) for place in points[3, :-1:2]]
    return dict(crown=[(points @ tilt.T + middle, main), *painted_alike(gem, *gems)])


def cap(main, trim):
    """The crown is tall, so that it covers the bows and tufts of all hair styles."""
    lean = turn(-10)
    dome = lathe((0, .1, -.01), [(0, 0), (0, .3), (.05, .318), (.14, .306), (.23, .235), (.28, .12), (.293, 0)], lean, 20)
    peak = blob((0, .125, .29), (.2, .014, .17), turn(16), 6, 16)
    button = blob(lean @ (0, .3, 0) + (0, .1, -.01), (.024, .012, .024), count=4)
    return dict(cap=[(dome, (main, (band(0, .14), trim))), (peak, trim), (button, trim), (pillow((0, .262, .282), star_outline(.055), .012, turn(-30)), WHITE)])


def witch_hat(main, trim):
    """A brim and a tall crown, whose tip leans over. The brim is narrow enough for ponytails to fall over it."""
    lean = turn(-8, 0, -7)
    brim = lathe((0, .13, .03), [(0, 0), (0, .383), (.018, .388), (.03, .25), (.03, 0)], lean, 20)
    crown = sweep([(0, .145, -.02, .32), (.012, .28, -.035, .315), (.03, .39, -.06, .22), (.08, .51, -.08, .08), (.17, .56, -.09, .006)], 9, 16)
    return dict(hat=[(brim, main), (crown, (main, (band(.0, .22), trim))), (pillow((.03, .248, .278), star_outline(.05), .012, turn(-34)), WHITE)])


def headphones(main, trim):
    arch = hoop((0, .02, 0), .285, .014, turn(-90), -100, 100, width=2)
    cup = lathe((.235, -.05, 0), [(0, 0), (0, .075), (.035, .085), (.07, .07), (.078, .04), (.08, 0)], turn(roll=-90))
    return dict(headphones=[(arch, main), *painted_alike((main, (band(0, .35), trim), (band(.75, 1), trim)), *mirrored(cup))])


def bunny_ears(main, inner):
    ear = sweep([(.08, .22, .02, .025), (.11, .36, .03, .085), (.17, .5, .02, .06), (.22, .53, .07, .003)], 9, 8, .35)
    paint = main, (spot(.5, .5, .14, .36), inner)
    return dict(ears=[(hoop((0, .02, .02), .255, .01, turn(-90), -80, 80), inner), *painted_alike(paint, *mirrored(ear))])


def veil(main, flowers):
    """Cloth that falls over the back of the hair, from a wreath on the crown."""
    angle = np.radians(np.linspace(-98, 98, 21))
    height = np.array((.3, .29, .25, .17, .03, -.12, -.26, -.38, -.46))
    radius = np.array((.01, .11, .2, .268, .295, .298, .308, .325, .345))
    room = np.outer((0, .02, .05, .07, .05, .025, .015, 0, 0), np.cos(angle).clip(0) ** .5)     # for tufts at the back of the head

    def sheet(inwards):
        folds = 1 + .035 * np.cos(angle * 8) * smooth(0, -.4, height)[:, None]
        inset = inwards * np.minimum(1, np.arange(len(height))[::-1])     # The two sides meet at the hem.
        across = (radius - inset)[:, None] * folds + room
        return np.stack(np.broadcast_arrays(np.sin(angle) * across, (height - inset)[:, None], -.015 - np.cos(angle) * across), -1)

    outside = sheet(0)
    cloth = np.concatenate([outside, sheet(.014)[:, ::-1], outside[:, :1]], 1)
    wreath = [blob((np.sin(turned) * .235, .15 + .075 * np.cos(turned / 1.3), np.cos(turned) * .2 + .03), (.034, .03, .034), count=5, sides=7)
              for turned in np.radians(np.linspace(-86, 86, 9))]
    return dict(veil=[(cloth, (main, (scallops(20, .04), WHITE))), *painted_alike(flowers, *wreath[::2]), *painted_alike(WHITE, *wreath[1::2])])


def halo(main):
    return dict(halo=[(hoop((0, .38, -.02), .14, .015, turn(-16), count=21), main)])


def glasses(main):
    rim = hoop((.1, -.062, .228), .075, .006, turn(90, 10))
    arm = sweep([(.172, -.05, .214, .005), (.24, -.04, .17, .005), (.23, -.03, 0, .005)], 5, 4, 1, np.array([0, 1, 0]))
    bridge = sweep([(-.03, -.05, .24, .005), (0, -.03, .245, .005), (.03, -.05, .24, .005)], 5, 4)
    return dict(glasses=painted_alike(main, bridge, *mirrored(rim, arm)))


def earrings(main):
    drop = sweep([(.228, -.1, .01, .003), (.228, -.14, .01, .003)], 3, 4)
    return dict(earrings=painted_alike(main, *mirrored(drop, pillow((.228, -.16, .01), star_outline(.03), .009))))


def cat_tail(main, ribbon):
    tail = sweep([(0, 0, 0, .016), (0, -.16, -.24, .026), (.2, .02, -.36, .036), (.12, .22, -.3, .04), (.2, .26, -.3, .004)], 14, 7, 1, X)
    return dict(tail=[(tail, (main, (band(.72, 1), WHITE))), *bow((.085, .015, -.245), .05, ribbon, turn(0, 150))])


def microphone(main, trim):
    handle = lathe((0, 0, 0), [(-.07, 0), (-.07, .01), (.05, .016), (.06, .022), (.065, 0)], turn(90), 8)
    return dict(microphone=[(handle, (main, (band(.6, 1), trim))), (blob((0, 0, .085), (.032,) * 3, turn(90), 7, 10), (WHITE, (stripes(5), trim)))])


def wand(main, trim):
    """It points outwards, so that it stays clear of skirts and hair."""
    aim = turn(0, 50)
    stick = lathe((0, 0, 0), [(-.06, 0), (-.06, .008), (.2, .008), (.2, 0)], aim @ turn(90), 6)
    return dict(wand=[(stick, trim), (pillow(aim @ (0, 0, .24), star_outline(.07), .03, aim @ turn(140)), main)])


def bangle(main, trim):
    return dict(bangle=[(hoop((0, 0, 0), .042, .008, turn(roll=45), width=1.5), main), (blob((.032, .032, 0), (.014,) * 3), trim)])


def right_bangle(main, trim):
    return dict(bangle=[(points @ MIRROR, paint) for points, paint in bangle(main, trim)["bangle"]])


def anklet(main, bell):
    return dict(anklet=[(hoop((0, 0, 0), .052, .007), main), (blob((0, -.014, .058), (.015,) * 3), bell)])


def chick(main, beak):
    body, head = blob((.06, .035, 0), (.045, .04, .05)), blob((.065, .09, .015), (.034,) * 3)
    eyes = [blob((.065 + side * .015, .098, .044), (.005,) * 3, count=3, sides=6) for side in (-1, 1)]
    return dict(chick=[*painted_alike(main, body, head), *painted_alike(INK, *eyes), (blob((.065, .086, .052), (.009, .006, .012)), beak)])


def shoulder_star(main, trim):
    return dict(star=[(pillow((-.06, .06, 0), star_outline(.06), .02, turn(0, 0, 15)), main), (blob((-.06, .06, .02), (.014,) * 3), trim)])


def star_circle(main, trim):
    turns = [turn(0, 45 * number) for number in range(8)]
    return dict(stars=[(pillow(about @ (0, -.45 - .08 * (number % 2), .42), star_outline(.06), .018, about), trim if number % 2 else main)
                       for number, about in enumerate(turns)])


def ring(main, gem):
    return dict(ring=[(hoop((0, 0, 0), .013, .003, turn(roll=-45), count=13), main), (blob((-.013, .013, 0), (.008,) * 3, count=3, sides=6), gem)])


def badge(main):
    return dict(badge=[(pillow((0, 0, 0), heart_outline(.026), .009), main)])


def wings(left):
    return dict(zip(WING_NODES, (left, [(points @ MIRROR, paint) for points, paint in left])))


def feathered_wings(main, tips):
    paint = main, (fade(.45, 1), tips)
    feathers = [sweep([(.02, 0, 0, .015), (x * .4, y * .4 + .13, -.04, .085), (x * .8, y * .8 + .06, -.08, .075), (x, y, -.1, .003)], 9, 6, .22)
                for x, y in ((.62, .3), (.64, .12), (.56, -.04), (.44, -.17), (.28, -.24))]
    return wings([(points + (0, 0, .006 * number), paint) for number, points in enumerate(feathers)])


def butterfly_wings(main, trim):
    paint = main, (fade(.1, .6, .6), WHITE), (band(.72, 1), trim), *((spot(u, .58, .07, .07), trim) for u in (0, .5, 1))
    return wings([(blob((x, y, -.05), (width, length, .012), turn(0, 12, roll), 10, 12), paint)
                  for x, y, width, length, roll in ((.27, .17, .18, .31, -56), (.19, -.15, .12, .22, -130))])


def scooter(main, trim):
    def wheel(z):
        return lathe((0, .16, z), [(-.05, 0), (-.05, .08), (-.055, .13), (0, .16), (.055, .13), (.05, .08), (.05, 0)], turn(roll=90), 16)

    tyre = trim, (band(.17, .83), COAL)
    hull = [(blob((0, .33, -.3), (.19, .44, .18), turn(90), 10, 12), (main, (band(.3, .36), trim))),
            (blob((0, .5, -.25), (.15, .44, .055), turn(90), 8, 12), INK), (blob((0, .17, .2), (.2, .32, .035), turn(90), 8, 12), trim),
            (blob((0, .47, .47), (.21, .33, .06), turn(-12), 9, 12), (main, (band(.18, .24), trim))),
            (blob((0, .27, .6), (.085, .18, .09), turn(90), 7, 10), main), (blob((0, .83, .39), (.1, .07, .08), count=7, sides=10), main),
            (blob((0, .83, .455), (.055, .05, .03)), "#fff6c0"), (blob((0, .38, -.73), (.06, .035, .025)), "#ff5a6a"),
            (lathe((0, .83, .35), [(-.25, 0), (-.25, .02), (.25, .02), (.25, 0)], turn(roll=90), 6), COAL)]
    return dict(hull=hull + painted_alike(tyre, wheel(.6), wheel(-.48)))


def cloud(main, trim):
    puffs = [(0, .36, -.15, .42, .17, .5), (.3, .36, .08, .2, .16, .22), (.32, .38, -.3, .22, .18, .24), (.14, .3, .36, .2, .13, .2),
             (.13, .44, -.62, .2, .2, .2), (.13, .19, .3, .24, .15, .27), (.13, .19, -.24, .24, .15, .27)]  # The last two hide the riders' feet.
    grids = [blob(row[:3], row[3:], count=8, sides=12) for row in puffs]
    stars = mirrored(pillow((.5, .44, .16), star_outline(.09), .03, turn(0, 50, 15)))
    return dict(hull=painted_alike((main, (fade(.5, 0, .5), "#b9c8ff")), grids[0], *mirrored(*grids[1:])) + painted_alike(trim, *stars))
