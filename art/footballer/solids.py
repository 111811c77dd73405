"""Solid shapes for modelling. A shape is a function from points (an n x 3 array) to their distances from its surface,
negative inside. Shapes blend into each other, and make_part() turns the result into a mesh."""
import numpy as np

from .meshkit import Part


def lengths(v):
    return np.sqrt(np.einsum("ij,ij->i", v, v))


def smoothstep_array(start, end, x):
    """0 up to start, 1 from end on, smooth in between."""
    t = np.clip((x - start) / (end - start), 0, 1)
    return t * t * (3 - 2 * t)


def ellipsoid(centre, radii):
    """An ellipsoid with three radii, or a sphere with one."""
    centre, radii = np.array(centre, "f4"), np.array(radii, "f4") * np.ones(3, "f4")

    def distance(p):
        q = (p - centre) / radii
        k = lengths(q)
        return k * (k - 1) / np.maximum(lengths(q / radii), 1e-6)
    return distance


def rod(*joints):
    """A rounded rod through several joints, each (x, y, z, radius)."""
    joints = np.array(joints, "f4")

    def distance(p):
        nearest = np.full(len(p), 9, "f4")
        for a, b in zip(joints, joints[1:]):
            along, q = b[:3] - a[:3], p - a[:3]
            t = np.clip(np.einsum("ij,j->i", q, along) / along.dot(along), 0, 1)
            nearest = np.minimum(nearest, lengths(q - t[:, None] * along) - a[3] - (b[3] - a[3]) * t)
        return nearest
    return distance


def soft_min(a, b, softness):
    h = np.maximum(softness - np.abs(a - b), 0) / softness
    return np.minimum(a, b) - h * h * softness / 4


def soft_max(a, b, softness):
    return -soft_min(-a, -b, softness)


def blend(softness, *shapes):
    """Joins shapes into one, with rounded transitions about as wide as softness (in metres)."""
    def distance(p):
        d = shapes[0](p)
        for shape in shapes[1:]:
            d = soft_min(d, shape(p), softness)
        return d
    return distance


def carve(softness, shape, hollow):
    return lambda p: soft_max(shape(p), -hollow(p), softness)


def both_sides(shape):
    """Makes a shape symmetric: its left half and the mirror image of that half."""
    return lambda p: shape(np.column_stack((np.abs(p[:, 0]), p[:, 1:])))


def polygon_distance(points):
    """Returns a function for the distance of points from a closed polygon, negative inside. Its corners are rounded."""
    corners = np.array(points, "f4")
    for _ in range(2):
        following = np.roll(corners, -1, 0)
        corners = np.stack((.75 * corners + .25 * following, .25 * corners + .75 * following), 1).reshape(-1, 2)

    def distance(u, v):
        nearest, inside = np.full(len(u), 9, "f4"), np.zeros(len(u), bool)
        for a, b in zip(corners, np.roll(corners, -1, 0)):
            e, du, dv = b - a, u - a[0], v - a[1]
            t = np.clip((du * e[0] + dv * e[1]) / max(e.dot(e), 1e-12), 0, 1)
            nearest = np.minimum(nearest, np.hypot(du - t * e[0], dv - t * e[1]))
            inside ^= ((a[1] > v) != (b[1] > v)) & ((du * e[1] < dv * e[0]) == (e[1] > 0))
        return np.where(inside, -nearest, nearest)
    return distance


def surface_normals(shape, points, delta=.0015):
    slope = np.column_stack([shape(points + step) - shape(points - step) for step in np.eye(3, dtype="f4") * delta])
    return slope / np.maximum(lengths(slope), 1e-9)[:, None]


def _sample_grid(shape, low, high, cell_size, block=4):
    """Distances from the shape on a grid. They are exact near its surface, and estimated elsewhere."""
    blocks = np.ceil((high - low) / cell_size / block).astype(int)
    middles = low + (np.indices(blocks).reshape(3, -1).T * block + (block - 1) / 2) * cell_size
    grid = shape(middles.astype("f4")).reshape(blocks)
    for axis in range(3):
        grid = grid.repeat(block, axis)
    near = np.argwhere(np.abs(grid) < 1.25 * block * cell_size)
    grid[tuple(near.T)] = shape((low + near * cell_size).astype("f4"))
    return grid


def make_part(name, material, shape, low, high, cell_size, is_hidden=None):
    """Makes a mesh from the surface of a shape inside the box from low to high. Each grid cell that the surface crosses
    gets one vertex. Faces for which is_hidden is true are left out."""
    low = np.array(low)
    grid = _sample_grid(shape, low, np.array(high), cell_size)
    inside, steps = grid < 0, np.eye(3, dtype=int)
    cells, crossings = [], []
    for axis in range(3):
        edges = np.argwhere(np.diff(inside, axis=axis))
        edges = edges[((edges > 0) & (edges < np.array(grid.shape) - 1)).all(1)]
        a, b = grid[tuple(edges.T)], grid[tuple((edges + steps[axis]).T)]
        u, v = steps[(axis + 1) % 3], steps[(axis + 2) % 3]
        around = np.stack([np.ravel_multi_index((edges - o).T, grid.shape) for o in (u + v, v, 0, u)], 1)
        cells.append(np.where((a < 0)[:, None], around, around[:, ::-1]))
        crossings.append(low + (edges + steps[axis] * (a / (a - b))[:, None]) * cell_size)
    cells, crossings = np.concatenate(cells), np.concatenate(crossings)
    if is_hidden:
        seen = ~is_hidden(crossings.astype("f4"))
        cells, crossings = cells[seen], crossings[seen]
    _, corners = np.unique(cells.ravel(), return_inverse=True)
    points = np.column_stack([np.bincount(corners, crossings[:, k].repeat(4)) for k in range(3)]) / np.bincount(corners)[:, None]
    part = Part(name, material)
    part.add_vertices(points.tolist())
    part.faces = corners.reshape(-1, 4).tolist()
    part.solid = shape
    return part
