"""The lane mode's arrows, bands and mascots."""
from shapes import INK, WHITE, covered, faded, ink, line, mix, over, painted, rgb


def arrows(side):
    def draw(x, y, width, height):
        outside = min(line(x * side - shift, abs(y), 13, 0, -11, 26, 6.5) for shift in (-26, 0, 26))
        return over(ink(outside, mix(rgb("#fff3b0"), rgb("#ffb52e"), y / 60 + 0.5)), ink(outside - 3.5, rgb("#7a2a00")))
    return draw


def band(x, y, width, height):
    across = abs(x) / (width / 2)
    return faded(mix(rgb("#ff5c9a"), rgb(WHITE), (across - 0.72) * 6), (0.62 + 0.38 * across ** 4) * covered(abs(x) - width / 2 + 2))


def mascot(fur, inner, has_tail, is_cheering):
    """A round animal that stands, or jumps with its arms up."""
    def paint(draw, scale):
        lift = 12 * is_cheering

        def blob(x, y, width, height, fill, edge=INK):
            box = [(x - width) * scale, (y - lift - height) * scale, (x + width) * scale, (y - lift + height) * scale]
            draw.ellipse(box, fill, edge, round(2.5 * scale))

        def arc(x, y, radius, start, end):
            box = [(x - radius) * scale, (y - lift - radius) * scale, (x + radius) * scale, (y - lift + radius) * scale]
            draw.arc(box, start, end, INK, round(2.6 * scale))
        if has_tail:
            blob(24, 66, 20, 38, inner)
        for side in (-1, 1):
            blob(70 + side * 26, 48 if has_tail else 42, 12, 15 if has_tail else 24, fur)
            blob(70 + side * 26, 48 if has_tail else 42, 5, 8 if has_tail else 15, inner, None)
            blob(70 + side * 20, 128, 13, 8, inner)
            blob(70 + side * 49, 72 if is_cheering else 102, 9, 13, fur)
        blob(70, 90, 47, 40, fur)
        for side in (-1, 1):
            blob(70 + side * 30, 98, 8, 5, "#ff9cb8", None)
            if is_cheering:
                arc(70 + side * 18, 88, 7, 190, 350)
            else:
                blob(70 + side * 18, 85, 5.5, 7, INK)
                blob(68 + side * 18, 82, 2, 2, WHITE, None)
        if is_cheering:
            blob(70, 100, 7, 8, "#e8406a")
        else:
            arc(70, 94, 7, 20, 160)
    return painted(140, 140, paint)


SPRITES = {"lane_left": (100, 76, 0, arrows(-1)), "lane_right": (100, 76, 0, arrows(1)), "lane_band": (64, 8, 0, band)}
for frame in (1, 2):
    SPRITES[f"tuanzi_{frame}"] = mascot("#fff6f0", "#ffb3cf", False, frame == 2)
    SPRITES[f"songzi_{frame}"] = mascot("#ffc98a", "#d9803a", True, frame == 2)
