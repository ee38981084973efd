"""The avatars: bodies, wardrobe, clips, icons and their rows in the tables.

Every surface is a grid of points, every texture a colour with masks over it, and every clip a row of named poses.
The axes are glTF's: y is up, a figure faces +z and its left hand is at +x. Only left sides are described; the right is mirrored.
Lengths are the girl's, in metres; the `scale` of a build is applied when a mesh is put together.

To add an item, add a row to wardrobe.py. To add a clip or a dance, add a row to clips.py.
"""
