"""Draws the head frames, the VIP badges and the band behind received items."""
import numpy as np

import made
from paint import bell, emoji, grid, image, mix, put, smooth, word


def rounded(x, y, half_width, half_height, radius):
    """Returns the distance from a rounded rectangle, which is negative inside."""
    dx, dy = abs(x) - half_width + radius, abs(y) - half_height + radius
    return np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) + np.minimum(np.maximum(dx, dy), 0) - radius


def frame(top, bottom, reach, width, sign=None, radius=.3):
    x, y = grid(160, 160)
    away = abs(rounded(x, y, reach, reach, radius))
    picture = image(mix(mix(bottom, top, (y + 1) / 2), "white", .5 * bell(away, width / 2)), smooth(width + .012, width - .012, away))
    if sign:
        put(picture, emoji(sign, 44), 134, 26, shadow=2)
        put(picture, emoji(sign, 32), 22, 138, shadow=2)
    return picture


def badge(level):
    top, bottom = [("#7fd4ff", "#2f56c9"), ("#d59bff", "#6a2fd0"), ("#ffdf8a", "#e0662a"), ("#ff9cc6", "#d01f62")][min(level // 4, 3)]
    x, y = grid(128, 64)
    away = rounded(x * 2, y, 1.95, .82, .5)
    picture = image(mix(mix(bottom, top, (y + 1) / 2), "white", .8 * smooth(-.12, -.06, away)), smooth(.02, -.02, away))
    put(picture, emoji("👑", 38), 27, 30)
    text = word(str(level), "white", 62)
    put(picture, text, 82, 32)
    return picture


def reward_band():
    x, y = grid(640, 256)
    edge = bell(abs(y) - .96, .014)
    color = mix(mix("#241a5e", "#7a3fe0", bell(np.hypot(x, y * .5), .55)), "gold", edge)
    return image(color, np.maximum(.85 * smooth(.97, .95, abs(y)), edge) * smooth(1, .6, abs(x)))


frame("#b9aaff", "#6553c4", .94, .05, radius=.2).save(made.path("image/itemicon/head_frame_default.png"))
frame("white", "#8f9bb8", .8, .075, "✨").save(made.path("image/itemicon/item_37001.png"))
frame("cyan", "pink", .8, .075, "🌟").save(made.path("image/itemicon/item_37002.png"))
for vip in range(1, 17):
    badge(vip).save(made.path(f"image/vipicon/topvip/{vip}.png"))
reward_band().save(made.path("image/ui_bg/reward_lowbg.png"))
