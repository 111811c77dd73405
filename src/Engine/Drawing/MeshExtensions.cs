namespace Engine.Drawing;

/// <summary>Sorts the triangles of a mesh, or splits them into several meshes.</summary>
public static class MeshExtensions
{
    const int GridBitsPerAxis = 7;
    const int BonesPerVertex = 4;

    /// <summary>
    /// Returns the same shape with its triangles sorted by position. Neighbours then follow each other, and share vertices
    /// that the driver has just computed.
    /// </summary>
    public static Mesh WithSortedTriangles(this Mesh mesh) => ExtractTriangles(mesh, TrianglesByPosition(mesh));

    /// <summary>
    /// Groups triangles by the key that the function returns for their centres, and returns one sorted mesh for each key.
    /// </summary>
    public static Dictionary<TKey, Mesh> Split<TKey>(this Mesh mesh, Func<Vector3, TKey> keyOf)
        where TKey : notnull =>
        TrianglesByPosition(mesh)
            .GroupBy(triangle => keyOf(TriangleCentre(mesh, triangle)))
            .ToDictionary(part => part.Key, part => ExtractTriangles(mesh, part));

    static Vector3 TriangleCentre(Mesh mesh, int triangle)
    {
        var corners = mesh.Indices.AsSpan(triangle * 3, 3);
        return (mesh.Positions[corners[0]] + mesh.Positions[corners[1]] + mesh.Positions[corners[2]]) / 3;
    }

    static int[] TrianglesByPosition(Mesh mesh)
    {
        var size = mesh.High - mesh.Low;
        float cellsAUnit = ((1 << GridBitsPerAxis) - 1) / MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        int[] triangles = new int[mesh.TriangleCount];
        int[] keys = new int[mesh.TriangleCount];
        for (int i = 0; i < triangles.Length; i++)
        {
            triangles[i] = i;
            keys[i] = MortonCode((TriangleCentre(mesh, i) - mesh.Low) * cellsAUnit);
        }
        Array.Sort(keys, triangles);
        return triangles;
    }

    /// <summary>Interleaves the bits of the three axes, so that near cells get near numbers.</summary>
    static int MortonCode(Vector3 cell)
    {
        int code = 0;
        for (int bit = GridBitsPerAxis - 1; bit >= 0; bit--)
        {
            code = (code << 1) | (((int)cell.Y >> bit) & 1);
            code = (code << 1) | (((int)cell.X >> bit) & 1);
            code = (code << 1) | (((int)cell.Z >> bit) & 1);
        }
        return code;
    }

    /// <summary>
    /// Creates a mesh from some triangles of another. Vertices are numbered in the order of their first use; unused
    /// ones are left out.
    /// </summary>
    static Mesh ExtractTriangles(Mesh mesh, IEnumerable<int> triangles)
    {
        var newNumbers = new ushort?[mesh.Positions.Length];
        List<int> kept = [];
        List<ushort> indices = [];
        foreach (int triangle in triangles)
        {
            foreach (ushort vertex in mesh.Indices.AsSpan(triangle * 3, 3))
            {
                if (newNumbers[vertex] is not { } number)
                {
                    number = (ushort)kept.Count;
                    newNumbers[vertex] = number;
                    kept.Add(vertex);
                }
                indices.Add(number);
            }
        }
        return new()
        {
            Positions = PickVertexValues(mesh.Positions, kept)!,
            Normals = PickVertexValues(mesh.Normals, kept),
            Uv = PickVertexValues(mesh.Uv, kept),
            Light = PickVertexValues(mesh.Light, kept),
            Colours = PickVertexValues(mesh.Colours, kept),
            DetailWeights = PickVertexValues(mesh.DetailWeights, kept),
            BoneIds = PickVertexValues(mesh.BoneIds, kept, BonesPerVertex),
            BoneWeights = PickVertexValues(mesh.BoneWeights, kept),
            Indices = [.. indices],
        };
    }

    static T[]? PickVertexValues<T>(T[]? values, List<int> vertices, int valuesPerVertex = 1)
    {
        if (values == null)
        {
            return null;
        }
        var picked = new T[vertices.Count * valuesPerVertex];
        for (int i = 0; i < vertices.Count; i++)
        {
            values.AsSpan(vertices[i] * valuesPerVertex, valuesPerVertex).CopyTo(picked.AsSpan(i * valuesPerVertex));
        }
        return picked;
    }
}
