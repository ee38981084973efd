"""The views of a ceremony."""
import math

from kit import marker


def shot(name, eye, target, field_of_view=34):
    """Puts a virtual camera into the open stage."""
    x, y, z = (there - here for there, here in zip(target, eye))
    marker(name, eye, math.degrees(math.atan2(x, z)), math.degrees(math.atan2(-y, math.hypot(x, z))), components=[dict(kind="VirtualCamera", m_fieldOfView=field_of_view)])
