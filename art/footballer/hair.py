"""Hair and beards: a layer on the skull within the hairline, and locks of hair that lie on it."""
import math
import random

import numpy as np

from .atlas import SKIN_REGIONS, uv
from .solids import blend, both_sides, ellipsoid, make_part, polygon_distance, rod, smoothstep_array, soft_max
from .head import SKULL_SHAPE

_SKULL_CENTRE, _SKULL_RADII = np.array((0, 1.722, -.004)), np.array((.091, .101, .107))
_METRES_PER_DEGREE = .0017
_LOCK_WIDTHS, _SPIKE_WIDTHS = (.75, .95, 1, .96, .82, .58, 0), (1, 1, .92, .78, .58, .36, 0)  # relative widths from root to tip


def _head_area(points):
    """Distance function of an area of the head, the same on both sides. points: its outline as (degrees from the front,
    height in metres)."""
    inside = polygon_distance([(a * _METRES_PER_DEGREE, y) for a, y in points])
    return lambda p: inside(np.degrees(np.arctan2(np.abs(p[:, 0]), p[:, 2])) * _METRES_PER_DEGREE, p[:, 1])


_SCALP = _head_area([(-40, 1.772), (0, 1.770), (30, 1.773), (47, 1.776), (51, 1.752), (60, 1.730), (72, 1.716), (75, 1.678),
                     (86, 1.676), (87, 1.712), (100, 1.716), (113, 1.698), (120, 1.655), (140, 1.622), (180, 1.614), (230, 1.614),
                     (230, 2.2), (-40, 2.2)])


def _layer(area, thickness):
    return lambda p: soft_max(SKULL_SHAPE(p) - thickness(p), area(p), .005)


def _cap(side_thickness, top_thickness):
    return _layer(_SCALP, lambda p: side_thickness + (top_thickness - side_thickness) * smoothstep_array(1.725, 1.80, p[:, 1]))


def _point_over_skull(across, backwards, lift):
    """A point above the skull. across: degrees from the crown to the player's left; backwards: degrees from the forehead
    over the crown; lift: height above the skull in metres."""
    a, b = math.radians(across), math.radians(backwards)
    direction = np.array((math.sin(a), math.cos(a) * math.sin(b), math.cos(a) * math.cos(b)))
    return _SKULL_CENTRE + direction * (_SKULL_RADII + lift)


def _lock(root, middle, tip, radius, min_width=.22, widths=_LOCK_WIDTHS):
    """A curved lock of hair through three points, each (across, backwards, lift) as in _point_over_skull(). widths:
    thickness from root to tip, as fractions of the radius."""
    root, middle, tip = (np.array(place, float) for place in (root, middle, tip))
    bend = 2 * middle - (root + tip) / 2
    return rod(*[(*_point_over_skull(*((1 - t) ** 2 * root + 2 * t * (1 - t) * bend + t * t * tip)),
                  radius * max(width, min_width))
                 for t, width in zip(np.linspace(0, 1, len(widths)), widths)])


def _back_locks(lift, end):
    return [_lock((a * .4, 112, lift), (a * .85, 145, lift), (a, end + 8 * (i % 2), -.002), .014) for i,
            a in enumerate(range(-48, 49, 16))]


def _short_hair():
    """A side parting, with the fringe combed across."""
    across = [_lock((34, b, .002), (0, b - 2, .014 + .004 * (i % 2)), (-58 - 5 * (i % 2), b + (b - 70) * .35 + 6, .006), .0165)
              for i, b in enumerate((36, 48, 62, 76, 91, 106))]
    fringe = [_lock((30, 38, .004), (6, 29, .012), (-26, 21, .006), .012),
              _lock((2, 36, .006), (-26, 29, .012), (-50, 19, .004), .012)]
    parted = [_lock((42, b, .002), (54, b + 8, .006), (72, b + 34, .002), .0125) for b in (42, 62, 82, 102)]
    return blend(.005, _cap(.006, .011), *across, *fringe, *parted, *_back_locks(.007, 180))


def _quiff():
    """Short at the sides, swept up and back from the forehead."""
    front = [_lock((a, 35, -.002), (a * 1.05 - 4, 45, .030 - abs(a) * .00042), (a - 12, 80, .036 - abs(a) * .0006),
                   .0175) for a in range(-36, 37, 12)]
    top = [_lock((a, 62, .004), (a - 3, 92, .016 - abs(a) * .0002), (a * .9 - 4, 132, .010), .016) for a in range(-42, 43, 14)]
    return blend(.005, _cap(.003, .010), *front, *top)


def _spiky_hair():
    """Tousled tufts that lean forwards."""
    chance, tufts = random.Random(4), []
    for row, back in enumerate(range(46, 140, 22)):
        for across in range(-36 + 9 * (row % 2), 37, 18):
            a, b = across + chance.uniform(-3, 3), back + chance.uniform(-3, 3)
            high = chance.uniform(.040, .050) - abs(a) * .0004 - row * .004
            tip = (a * .78 + chance.uniform(-7, 7), b - 9, high)
            tufts.append(_lock((a, b + 14, -.008), (a * .95, b - 2, high * .30), tip, .0205, min_width=.12, widths=_SPIKE_WIDTHS))
    return blend(.005, _cap(.003, .010), *tufts)


def _afro():
    """Tight curls, evenly spread."""
    chance, curls, count = random.Random(7), [], 330
    for i in range(count):
        y, turn = 1 - 2 * (i + .5) / count, i * math.pi * (3 - math.sqrt(5))
        direction = np.array((math.cos(turn) * math.sqrt(1 - y * y), y, math.sin(turn) * math.sqrt(1 - y * y)))
        depth = -_SCALP((_SKULL_CENTRE + direction * _SKULL_RADII)[None].astype("f4"))[0]
        if depth > .007 and y > -.3:
            lift = .027 * smoothstep_array(0, .04, depth) * smoothstep_array(-.4, .4, y) + chance.uniform(-.002, .003)
            curls.append(ellipsoid(_SKULL_CENTRE + direction * (_SKULL_RADII + lift), chance.uniform(.0125, .0165)))
    body = _layer(_SCALP, lambda p: .005 + .028 * smoothstep_array(0, .04, -_SCALP(p)) * smoothstep_array(1.68, 1.76, p[:, 1]))
    return blend(.006, body, *curls)


def _bun():
    """Combed back and tied in a knot."""
    combed = [_lock((a, 38 + abs(a) * .1, -.003), (a * .92, 88, .009), (a * .12, 140, .010), .0125,
                    min_width=.6) for a in range(-60, 61, 15)]
    combed += [_lock((a, 205 - abs(a) * .5, -.006), (a * .7, 172 - abs(a) * .3, .003), (a * .1, 144, .008), .011,
                     min_width=.6) for a in range(-60, 61, 20)]
    knot = _point_over_skull(0, 141, .036)
    coils = [ellipsoid(knot + .014 * np.array((math.cos(t), .8 * math.sin(t), .6 * math.sin(t))),
                       .021) for t in np.arange(5) * math.tau / 5]
    return blend(.004, _cap(.005, .009), *combed, *coils)


# For each style: the function for its shape, and whether the sides are clipped so short that the skin shows through.
STYLES = {"short": (_short_hair, False), "quiff": (_quiff, True), "spiky": (_spiky_hair, True), "afro": (_afro, True),
          "bun": (_bun, False)}

_MOUSTACHE = both_sides(rod((.003, 1.6315, .1025, .0052), (.018, 1.6295, .0985, .0056), (.032, 1.6205, .089, .0042),
                            (.035, 1.600, .083, .0036)))
_FULL_BEARD = _head_area([(-20, 1.589), (0, 1.590), (14, 1.588), (25, 1.598), (27, 1.624), (46, 1.626), (66, 1.648), (75, 1.690),
                          (86, 1.690), (89, 1.640), (97, 1.600), (84, 1.572), (50, 1.548), (0, 1.532), (-20, 1.532)])
_GOATEE = _head_area([(-20, 1.589), (0, 1.590), (10, 1.586), (20, 1.594), (22, 1.612), (29, 1.610), (29, 1.570), (20, 1.546),
                      (-20, 1.542)])
BEARDS = {"full": _FULL_BEARD, "goatee": _GOATEE}


def _is_inside_skull(p):
    return SKULL_SHAPE(p) < -.003


def build_hair(style):
    def make(shape, cell_size):
        return make_part("hair", "skin", shape, (-.16, 1.59, -.18), (.16, 1.90, .17), cell_size, is_hidden=_is_inside_skull)

    shape = STYLES[style][0]()
    part = make(shape, .002)
    part.from_afar = make(lambda p: shape(p) - .007, .004)          # thicker, so that a head with few triangles stays below it
    return part


def build_beard(style):
    def thickness(p):
        combed = .0005 * np.sin(np.arctan2(p[:, 0], p[:, 2]) * 46)
        return .003 + (.006 + combed) * smoothstep_array(1.63, 1.56, p[:, 1]) * smoothstep_array(.02, .07, p[:, 2])
    shape = blend(.004, _layer(BEARDS[style], thickness), _MOUSTACHE)
    return make_part("beard", "skin", shape, (-.11, 1.51, -.04), (.11, 1.71, .14), .0016, is_hidden=_is_inside_skull)


def hair_uv(p, clipped):
    """Texture coordinates of hair. The texture runs from sunlit tips at the top through the plain colour to stubble at
    the bottom."""
    if clipped:
        level = p.y + .028 * float(smoothstep_array(.02, -.10, p.z))
        return uv(SKIN_REGIONS["hair"], .5, float(np.interp(level, (1.67, 1.745, 1.775, 1.87), (1, .68, .5, 0))))
    return uv(SKIN_REGIONS["hair"], .5, float(np.interp(p.y, (1.62, 1.775, 1.87), (.62, .5, 0))))
