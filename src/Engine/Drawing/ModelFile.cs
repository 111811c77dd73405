using System.Text.Json;

namespace Engine.Drawing;

/// <summary>Reads meshes by name from a model file (.glb). Works without a window.</summary>
public sealed class ModelFile
{
    readonly GlbFile file;
    readonly Dictionary<string, int> nodes = [];

    public ModelFile(string path)
    {
        file = new(path);
        foreach (var node in file.Document.GetProperty("nodes").EnumerateArray())
        {
            if (node.TryGetProperty("mesh", out var mesh))
            {
                nodes[node.GetProperty("name").GetString()!] = mesh.GetInt32();
            }
        }
    }

    public IEnumerable<string> MeshNames => nodes.Keys;

    /// <summary>
    /// Combines several meshes into one, so that they are drawn in a single call. The function may change the vertex
    /// colours; it receives the mesh's name and the colour.
    /// </summary>
    public Mesh JoinMeshes(IEnumerable<string> names, Func<string, Colour, Colour>? paint = null)
    {
        List<Vector3> places = [];
        List<Vector3> normals = [];
        List<Vector2> uv = [];
        List<Vector2> light = [];
        List<Colour> colours = [];
        List<byte> bones = [];
        List<Vector4> weights = [];
        List<ushort> indices = [];
        foreach (string name in names)
        {
            foreach (
                var part in file.Document.GetProperty("meshes")[nodes[name]].GetProperty("primitives").EnumerateArray()
            )
            {
                int first = places.Count;
                places.AddRange(ReadAttribute<Vector3>(part, "POSITION")!);
                int count = places.Count - first;
                if (places.Count > ushort.MaxValue)
                {
                    throw new FormatException($"{string.Join(" + ", names)} has too many vertices for one mesh.");
                }
                normals.AddRange(ReadAttribute<Vector3>(part, "NORMAL") ?? new Vector3[count]);
                uv.AddRange(ReadAttribute<Vector2>(part, "TEXCOORD_0") ?? new Vector2[count]);
                light.AddRange(ReadAttribute<Vector2>(part, "TEXCOORD_1") ?? []);
                var own = ReadAttribute<Vector4>(part, "COLOR_0") ?? Enumerable.Repeat(Vector4.One, count);
                colours.AddRange(own.Select(v => paint?.Invoke(name, Colour.FromFloats(v)) ?? Colour.FromFloats(v)));
                if (part.GetProperty("attributes").TryGetProperty("JOINTS_0", out var joints))
                {
                    bones.AddRange(file.ReadIntegers(joints.GetInt32()).Select(b => (byte)b));
                    weights.AddRange(ReadAttribute<Vector4>(part, "WEIGHTS_0")!);
                }
                indices.AddRange(
                    file.ReadIntegers(part.GetProperty("indices").GetInt32()).Select(i => (ushort)(i + first))
                );
            }
        }
        return new()
        {
            Positions = [.. places],
            Normals = [.. normals],
            Uv = [.. uv],
            Light = light.Count > 0 ? [.. light] : null,
            Colours = [.. colours],
            Indices = [.. indices],
            BoneIds = bones.Count > 0 ? [.. bones] : null,
            BoneWeights = weights.Count > 0 ? [.. weights] : null,
        };
    }

    T[]? ReadAttribute<T>(JsonElement part, string attribute)
        where T : unmanaged =>
        part.GetProperty("attributes").TryGetProperty(attribute, out var at) ? file.ReadFloats<T>(at.GetInt32()) : null;

    public Mesh this[string name] =>
        nodes.ContainsKey(name)
            ? JoinMeshes([name])
            : throw new ArgumentException($"The model has no mesh \"{name}\".");
}
