"""Draws the suits of the star signs, for the cards of the constellation window. Each card adds a piece to the one before."""
import made
from avatars.render import draw, moved, posed
from avatars.skeleton import BOY, GIRL

INPUTS = ["world/content/config/t_star_synthetise.txt", "world/content/config/t_synthetise.txt", "world/content/config/t_synthetise/*.txt"]
SIZE = 190, 280


def table(place):
    lines = [line.split("\t") for line in (made.ROOT / "world/content/config" / place).read_text(encoding="utf-8").splitlines()]
    return [dict(zip(lines[0], line)) for line in lines[1:]]


if __name__ == "__main__":
    folder = made.ROOT / "world/content/config"
    formulas = {row["f_Formula"]: row for place in ["t_synthetise.txt", *sorted(f"t_synthetise/{file.name}" for file in (folder / "t_synthetise").iterdir())]
                for row in table(place)}
    suits = {}
    for row in table("t_star_synthetise.txt"):
        suit = suits.setdefault((row["f_StarTypeID"], row["f_Sex"]), [])
        suit.append(int(formulas[row["f_SynthetiseID"]]["f_SynthetiseItem"].split(",")[0]))
        figure = moved(posed((BOY, GIRL)[int(row["f_Sex"])], suit, "proud"), yaw=-15)
        draw(figure, SIZE).save(made.path(f"image/quovella/constellation/{row['f_SynthetiseClothesPicture']}.png"))
