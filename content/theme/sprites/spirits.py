"""The ball that is thrown at wild spirits."""
import math

from shapes import GOLD_DEEP, INK, WHITE, covered, faded, mix, polygon, rgb, star_points


def spirit_ball(x, y, width, height):
    radius = width / 2 - 3
    far = math.hypot(x, y)
    belt = y - radius * .2 * (1 - (x / radius) ** 2)  # It bends around the ball.
    light = (x + y) / radius * .5
    color = mix(rgb("#ff9ac8"), rgb("#e0307c"), .5 + light) if belt < 0 else mix(rgb(WHITE), rgb("#b9a8e0"), .3 + light)
    color = mix(color, rgb("#ffd36b"), covered(abs(belt) - radius * .08))
    color = mix(color, rgb(GOLD_DEEP), covered(polygon(x, y - radius * .2, star_points(5, radius * .42, radius * .21))))
    color = mix(color, rgb("#ffe9a0"), covered(polygon(x, y - radius * .2, star_points(5, radius * .32, radius * .16))))
    color = mix(color, rgb(WHITE), .75 * covered(math.hypot((x + radius * .4) * .8, y + radius * .52) - radius * .15))
    color = mix(color, rgb(INK), .35 * covered(radius - far - 1.5))
    return faded(color, covered(far - radius))


SPRITES = {"spirit_ball": (96, 96, 0, spirit_ball)}
