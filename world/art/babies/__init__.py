"""Babies and children, made with the tools of the avatars.

`looks.py` has their builds and faces, `wardrobe.py` their clothes and `clips.py` what they do.
"""
