"""The two mascots of the lane mode, which sway from one side to the other when they cheer."""
import made
import studio
from creatures import spirit

STEPS = ["tuanzi", "songzi"]
SIDE = 200

if __name__ == "__main__":
    name, towards = ("bunny", 1) if made.STEP == "tuanzi" else ("fox", -1)
    for frame, lean in ((1, 0), (2, 14)):
        meshes = studio.turned_by(spirit(name, 1, yaw=towards * 22), roll=towards * lean, by=(0, lean * .002, 0))
        studio.shoot(meshes, (SIDE, SIDE), 3, (0, .32), .74, edge=2.5).save(made.theme(f"{made.STEP}_{frame}"))
