"""The cuts of garments. A cut is a list of shapes with their arguments, and it fits both builds.

The shapes "torso", "arm" and "leg" take where they begin and end, their ease in millimetres and their paint.
Layers keep an order of ease: socks, boots, trousers, the hem of a coat. Look at a new cut together with its neighbours.
"""
import dataclasses

import numpy as np

from . import hair
from .geometry import X, Y, blob, hoop, mirrored, pillow, sweep, turn
from .paint import INK, WHITE, band, dots, fade, heart, mix, panel, plaid, scallops, spot, star, stripes, vee
from .skeleton import WAIST, chain
from .surfaces import Patch, bow, hands, on_chest, sash, shoe, skirt, tube


def idol_dress(main, trim, ribbon):
    return [("torso", .86, 1.112, (7, 5, 5), (main, (panel(.075), trim), (vee(.3, .22), trim), (band(0, .16), ribbon),
                                              *((spot(.5, v, .009, .025), ribbon) for v in (.28, .43)))),
            ("arm", -.19, .52, (2, 16, 24, 22, 6), (trim, (band(.86, 1), main))), ("arm", 1.8, 1.97, (4, 13), (trim, (band(0, .4), main))),
            (skirt, .875, .27, .11, .03, (main, (dots(16, 4.5), mix(main, trim, .7)), (scallops(16, .1), trim))),
            (skirt, .80, .228, .088, .04, trim, .004), ("torso", .675, .86, (2,), trim), ("leg", -.18, .48, (3,), trim),
            (on_chest, *bow((0, 1.045, .092), .05, ribbon), *bow((0, .88, -.1), .095, ribbon, turn(-20, 180), False)), (sash, ribbon)]


def hoodie(main, trim, print_):
    hood = sweep([(.02, 1.085, .075, .012), (.19, 1.13, .03, .035), (.14, 1.1, -.14, .06), (0, 1.075, -.115, .055)], 7, 6, 1, Y)
    cord = sweep([(.03, 1.09, .075, .004), (.034, 1.06, .116, .004), (.036, 1.01, .12, .006)], 4, 4)
    return [("torso", .795, 1.118, (29, 35, 26, 16, 8), (main, (band(0, .1), trim), (star(.46, .07, .17), print_))),
            ("arm", -.19, 1.97, (4, 13, 14, 17, 21, 7), (main, (band(.42, .47), trim), (band(.5, .53), print_), (band(.92, 1), trim))),
            (on_chest, *((points, trim) for points in mirrored(hood, cord)))]


def jacket(main, trim, shirt):
    collar = sweep([(.04, 1.07, .082, .004), (.075, 1.13, .07, .022), (.09, 1.135, -.07, .02), (0, 1.132, -.058, .018)], 7, 5, 1, Y)
    return [("torso", .8, 1.118, (20, 23, 16, 12, 7), (main, (band(0, .1), trim), (panel(.085), trim), (panel(.068), shirt), (star(.55, .04, .1), main))),
            ("arm", -.19, 1.95, (4, 12, 12, 14, 16, 6), (trim, (band(.88, 1), main), (band(.92, .95), trim), (band(.3, .34), main))),
            (on_chest, *((points, main) for points in mirrored(collar)))]


def tee(main, trim, print_):
    return [("torso", .85, 1.116, (19, 12, 7, 5), (main, (band(0, .07), trim), (band(.95, 1), trim), (heart(.48, .06, .17), print_))),
            ("arm", -.19, .6, (3, 10, 15), (trim, (band(.8, .88), main)))]


def sailor(main, trim, ribbon):
    return [("torso", .85, 1.116, (19, 12, 7, 5), (main, (vee(.5, .27), trim), (vee(.42, .23), main), (vee(.38, .21), trim), (vee(.24, .1), main))),
            ("arm", -.19, 1.92, (3, 8, 8, 11, 14, 5), (main, (band(.88, 1), trim))), (on_chest, *bow((0, .995, .112), .052, ribbon))]


def pleated(main, trim):
    return [(skirt, .835, .26, .085, .05, (main, (plaid(12, 4), trim), (band(.86, .91), WHITE)), .007),
            ("torso", .675, WAIST, (2, 2, 6), main), ("leg", -.18, .48, (3,), main)]


def trousers(main, trim):
    return [("torso", .675, WAIST, (8, 9, 6), main), ("leg", -.18, 1.88, (4, 9, 14, 20, 24, 17), (main, (panel(.035, .25), trim), (band(.94, 1), trim)))]


def shorts(main, trim):
    return [("torso", .675, WAIST, (8, 9, 6), (main, (band(.86, 1), trim))), ("leg", -.18, .62, (4, 10, 20), (main, (band(.86, 1), trim)))]


def sneakers(main, trim):
    return [(shoe, (main, (spot(1, .2, .3, .5), WHITE), (lambda u, v: (v > .55) & (abs(u - .52) < .12) & (u * 13 % 1 < .5), WHITE),
                    (band(0, .2), WHITE), (band(0, .06), trim)), 1.12), ("leg", 1.68, 2.0, (4, 5, 9), (WHITE, (band(.12, .26), trim)))]


def boots(main, trim):
    return [(shoe, (main, (band(0, .15), trim))), ("leg", 1.22, 2.06, (9, 6, 8), (main, (lambda u, v: scallops(6, .1)(u, 1 - v), trim)))]


def gown(main, trim, ribbon):
    return [("torso", .86, 1.05, (7, 5, 5), (main, (scallops(12, .1), trim), (band(0, .2), ribbon))),
            ("arm", .2, .5, (8, 20, 14), trim), ("arm", 1.35, 2.0, (3,), (trim, (band(0, .1), ribbon))),
            (skirt, .875, .4, .17, .035, (main, (fade(.2, 1, .6), trim), (dots(24, 7), trim), (scallops(16, .07), ribbon))),
            ("torso", .675, .86, (2,), main), ("leg", -.18, .6, (3,), main),
            (on_chest, *bow((0, .88, -.1), .11, ribbon, turn(-20, 180), False)), (sash, ribbon)]


def wedding_gown(main, trim, ribbon):
    """A long skirt with a shorter one of lace above it, and gloves to the elbow."""
    return [("torso", .86, 1.05, (7, 5, 5), (main, (scallops(14, .12), trim), (band(0, .14), ribbon), (spot(.5, .62, .02, .07), ribbon))),
            ("arm", .2, .5, (8, 18, 12), trim), ("arm", 1.1, 2.0, (4, 3, 3), (main, (band(0, .08), trim), (band(.95, 1), trim))),
            (skirt, .875, .79, .25, .03, (main, (fade(.35, 1, .7), trim), (scallops(22, .05), WHITE))),
            (skirt, .872, .42, .19, .045, (main, (dots(26, 8), trim), (scallops(16, .1), trim), (scallops(16, .035), ribbon)), .02),
            ("torso", .675, .86, (2,), main), ("leg", -.18, .6, (3,), main),
            (on_chest, *bow((0, .88, -.1), .13, ribbon, turn(-20, 180), False)), (sash, ribbon)]


def suit(main, trim, ribbon):
    front = main, (vee(.62, .13), mix(main, trim, .3)), (vee(.5, .085), trim), *((spot(.5, v, .008, .02), ribbon) for v in (.16, .3))
    return [("torso", .78, 1.118, (22, 19, 13, 10, 7), front), ("arm", -.19, 1.95, (4, 10, 10, 11, 12, 9), (main, (band(.93, 1), trim))),
            ("torso", .675, .82, (7,), main), ("leg", -.18, 1.9, (4, 8, 11, 14, 17, 17), (main, (panel(.015, .25), ribbon))),
            (on_chest, *bow((0, 1.085, .075), .036, ribbon, tails=False))]


def sweater(main, trim):
    return [("torso", .81, 1.12, (22, 27, 19, 12, 7), (main, (stripes(5), trim))),
            ("arm", -.19, 1.99, (4, 11, 12, 15, 19, 8), (main, (stripes(8), trim))), (on_chest, (hoop((0, 1.125, -.004), .052, .014), main))]


def tank_top(main, trim):
    strap = sweep([(.052, 1.0, .072, .007), (.055, 1.06, .09, .006), (.07, 1.155, .036, .005), (.07, 1.155, -.052, .005),
                   (.055, 1.06, -.084, .006), (.052, 1.0, -.068, .007)], 12, 6, 4, X)
    return [("torso", .87, 1.05, (12, 6, 5), (main, (band(0, .1), trim), (star(.5, .06, .24), trim))),
            (on_chest, *((points, main) for points in mirrored(strap)))]


def tutu(main, trim):
    return [(skirt, .835, .19, .12, .05, (main, (scallops(16, .14), trim)), .007), (skirt, .79, .2, .1, .05, (trim, (dots(20, 4), main)), .003),
            ("torso", .675, WAIST, (2, 2, 6), main), ("leg", -.18, .48, (3,), trim)]


def loafers(main, trim):
    return [(shoe, (main, (lambda u, v: (v > .42) & (abs(u - .58) < .04), trim), (band(0, .14), trim)), 1.04)]


def bare_hands():
    return [(hands,)]


def wristbands(main, trim):
    return [(hands,), ("arm", 1.9, 2.04, (13, 15, 12), (main, (band(.38, .62), trim)))]


def pendant(main, trim):
    def around_neck(_):
        """One model fits both builds, because it hangs on the neck alone."""
        cord = hoop((0, 1.108, .022), .078, .0045, turn(24))
        note = [blob((-.008, 1.04, .118), (.015, .012, .007)), sweep([(.004, 1.04, .118, .004), (.004, 1.082, .1, .004)], 3, 4),
                pillow((.014, 1.07, .108), np.array([(-1, 1), (1.2, 0), (.8, -1), (-1, 0), (-1, 1)]) * .01, .004)]
        return [Patch(points, chain(0, "Neck"), paint, line=.5) for points, paint in [(cord, trim), *((one, main) for one in note)]]
    return [(around_neck,)]


def comet_jacket(main, trim, shirt):
    return [(hair.spiky, shirt), *jacket(main, trim, shirt)]


def kitten_hoodie(main, trim, print_):
    return [(hair.bob, main, print_), *hoodie(main, trim, print_)]


def prince_costume(main, trim, ribbon):
    return [(hair.parted, ribbon), *suit(main, trim, ribbon), *loafers(trim, ribbon)]


def festival_costume(main, trim, ribbon):
    return [(hair.buns, INK, main), *idol_dress(main, trim, ribbon), *loafers(main, ribbon)]


# A slot brings along the skin that its cloth leaves bare, as (region, from, to, mesh). Covered skin is never made.
UPPER, LOWER = [("torso", WAIST, 1.22, "body"), ("arm", -.19, 2.02, "body")], [("leg", -.18, 2.06, "leg")]
SKIN_OF = dict(Coat=UPPER, Pants=LOWER, All=UPPER + LOWER, UpBody=UPPER, AllBody=UPPER + LOWER)


def garment(build, slot, cut):
    patches = [patch for shape, *more in cut for patch in (tube(build, shape, *more) if isinstance(shape, str) else shape(build, *more))]
    for region, start, end, mesh in SKIN_OF.get(slot, ()):
        overlap = .01 if region == "torso" else .06
        for low, high in sorted(row[1:3] for row in cut if row[0] == region) + [(end, 9)]:
            if low > start + 2 * overlap:
                patches += tube(build, region, start, min(low + overlap, end), mesh=mesh)
            start = max(start, high - overlap)
    if slot in ("Shoes", "AllBody"):
        patches += tube(build, "leg", 2.06, 2.16, mesh="foot")
    if slot == "Gloves":                                        # The main mesh of this slot counts as skin.
        patches = [dataclasses.replace(patch, mesh="cuffs") if patch.paint else patch for patch in patches]
    return patches
