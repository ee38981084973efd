"""Colours, fonts and small drawing helpers over numpy and Pillow."""
import functools

import numpy as np
from PIL import Image, ImageDraw, ImageFilter, ImageFont

import made

EMOJI_FONT = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf"
LATIN_FONT = "/usr/share/fonts/truetype/manrope/Manrope-ExtraBold.ttf"
CHINESE_FONT = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc"
COLORS = dict(white="#ffffff", pink="#ff5c9a", cyan="#4fe3ff", gold="#ffd36b", violet="#9a6bff", blue="#4f8dff", green="#5cf0a0",
              red="#ff5560", orange="#ff9a4a", grey="#a9a4c4", ink="#1d1644", night="#0b0820")


def rgb(color):
    """Three numbers from 0 to 1, for a name of COLORS, "#rrggbb" or three numbers."""
    if not isinstance(color, str):
        return np.asarray(color, float)
    return np.array(list(bytes.fromhex(COLORS.get(color, color).removeprefix("#")))) / 255


def rgba(color, alpha=1.0):
    return [round(float(part), 3) for part in (*rgb(color), alpha)]


def mix(one, other, share):
    return rgb(one) + (rgb(other) - rgb(one)) * np.clip(share, 0, 1)[..., None]


def smooth(start, end, at):
    share = np.clip((at - start) / (end - start), 0, 1)
    return share * share * (3 - 2 * share)


def bell(distance, width):
    return np.exp(-(distance / width) ** 2)


def grid(width, height):
    """The places of all pixels, from -1 to 1, with y up."""
    return np.meshgrid((np.arange(width) + .5) / width * 2 - 1, 1 - (np.arange(height) + .5) / height * 2)


def image(color, alpha=1.0):
    color, alpha = np.broadcast_arrays(rgb(color), np.asarray(alpha, float)[..., None])
    return Image.fromarray((np.concatenate([color, alpha[..., :1]], -1).clip(0, 1) * 255 + .5).astype("u1"))


def font(text, size):
    return ImageFont.truetype(LATIN_FONT if text.isascii() else CHINESE_FONT, round(size))


@functools.cache
def _emoji(character):
    picture = Image.new("RGBA", (136, 136), (255, 255, 255, 0))
    ImageDraw.Draw(picture).text((0, 4), character, font=ImageFont.truetype(EMOJI_FONT, 109), embedded_color=True)
    if not picture.getchannel("A").getbbox():
        raise ValueError(f"there is no sign '{character}', and the emoji font has no picture for it")
    return picture


def emoji(character, size):
    """The drawing of a sign, or else the font's."""
    file = size > 256 and made.drawn_sign(character + ":large", "whole") or made.drawn_sign(character, "whole")
    return (Image.open(file) if file else _emoji(character)).resize((round(size),) * 2, Image.LANCZOS)


def put(picture, piece, x, y, shadow=0):
    """Lays a piece over the picture with its centre at (x, y), above a shadow of that blur radius."""
    layer = Image.new("RGBA", picture.size)
    layer.paste(piece, (round(x - piece.width / 2), round(y - piece.height / 2)))
    if shadow:
        blurred = np.asarray(layer.getchannel("A").filter(ImageFilter.GaussianBlur(shadow))) / 255
        picture.alpha_composite(image("night", blurred * .5), (0, round(shadow)))
    picture.alpha_composite(layer)


def word(text, color, height):
    """Slanted display lettering with a gradient, a dark outline and a glow. The picture is as wide as the text needs."""
    letters = font(text, height * .56)
    size = (round(letters.getlength(text) + height * .7), height)

    def mask(stroke):
        picture = Image.new("L", size)
        ImageDraw.Draw(picture).text((size[0] / 2, height * .49), text, 255, letters, "mm", stroke_width=round(stroke * height))
        return picture.transform(size, Image.AFFINE, (1, .2, -.1 * height, 0, 1, 0), Image.BICUBIC)

    picture = image(color, np.asarray(mask(.08).filter(ImageFilter.GaussianBlur(height * .06))) / 255 * .9)
    picture.alpha_composite(image(mix("night", color, .22), np.asarray(mask(.055)) / 255))
    picture.alpha_composite(image(mix("white", color, smooth(.36, -.22, grid(*size)[1])), np.asarray(mask(.012)) / 255))
    return picture
