"""Draws the plain picture that the guides tint and stretch over the screen."""
import made
from PIL import Image

if __name__ == "__main__":
    Image.new("RGBA", (8, 8), "white").save(made.path("image/guide/shade.png"))
