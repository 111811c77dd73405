namespace Engine.Drawing;

/// <summary>The meshes of a .glb by name. No window is needed to read them.</summary>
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

    public IEnumerable<string> Names => nodes.Keys;

    /// <summary>Several meshes as one, so that they are drawn at once; paint may change the vertex colours of each.</summary>
    public Mesh Join(IEnumerable<string> names, Func<string, Colour, Colour>? paint = null)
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
                var has = part.GetProperty("attributes");
                int first = places.Count;
                places.AddRange(file.Floats<Vector3>(has.GetProperty("POSITION").GetInt32()));
                int count = places.Count - first;
                if (places.Count > ushort.MaxValue)
                {
                    throw new FormatException($"{string.Join(" + ", names)} has too many vertices for one mesh.");
                }
                normals.AddRange(
                    has.TryGetProperty("NORMAL", out var n) ? file.Floats<Vector3>(n.GetInt32()) : new Vector3[count]
                );
                uv.AddRange(
                    has.TryGetProperty("TEXCOORD_0", out var u)
                        ? file.Floats<Vector2>(u.GetInt32())
                        : new Vector2[count]
                );
                if (has.TryGetProperty("TEXCOORD_1", out var l))
                {
                    light.AddRange(file.Floats<Vector2>(l.GetInt32()));
                }
                var own = has.TryGetProperty("COLOR_0", out var c)
                    ? file.Floats<Vector4>(c.GetInt32())
                    : [.. Enumerable.Repeat(Vector4.One, count)];
                colours.AddRange(own.Select(v => paint?.Invoke(name, Colour.From(v)) ?? Colour.From(v)));
                if (has.TryGetProperty("JOINTS_0", out var j))
                {
                    bones.AddRange(file.Integers(j.GetInt32()).Select(b => (byte)b));
                    weights.AddRange(file.Floats<Vector4>(has.GetProperty("WEIGHTS_0").GetInt32()));
                }
                indices.AddRange(
                    file.Integers(part.GetProperty("indices").GetInt32()).Select(i => (ushort)(i + first))
                );
            }
        }
        return new()
        {
            Places = [.. places],
            Normals = [.. normals],
            Uv = [.. uv],
            Light = light.Count > 0 ? [.. light] : null,
            Colours = [.. colours],
            Indices = [.. indices],
            BoneIds = bones.Count > 0 ? [.. bones] : null,
            BoneWeights = weights.Count > 0 ? [.. weights] : null,
        };
    }

    public Mesh this[string name] =>
        nodes.ContainsKey(name) ? Join([name]) : throw new ArgumentException($"The model has no mesh \"{name}\".");
}
