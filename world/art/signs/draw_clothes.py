"""Draws the signs that show something of the wardrobe. A line of the list names the signs, the item, and the yaw and pitch of the view."""
import dataclasses

import made
import studio
from avatars.meshes import meshes_of
from avatars.wardrobe import ITEMS

EACH_ENTRY = "world/art/signs/clothes.txt"

names, number, yaw, pitch = made.STEP.split()
item = ITEMS[int(number)]
meshes = [mesh for mesh in meshes_of(item) if not mesh.is_skin]
if item.slot == "All":  # without the cuffs, which would hang in the air
    meshes = [dataclasses.replace(mesh, triangles=mesh.triangles[(abs(mesh.points[mesh.triangles, 0]) < .26).all(1)]) for mesh in meshes]
studio.draw_sign(names, studio.turned_by(meshes, int(yaw), int(pitch)))
