namespace Engine.Drawing;

/// <summary>
/// Defines how a surface looks: a shader and the values that it reads by name, such as "_MainTex" or "_Shininess". The
/// material doesn't dispose of its textures.
/// </summary>
public sealed class Material(string vertex, string fragment, string define = "")
{
    readonly List<Property> properties =
    [
        new() { Name = "_MainTex", Kind = ValueKind.Texture },
        new()
        {
            Name = "_Color",
            Kind = ValueKind.Colour,
            Value = Vector4.One,
        },
    ];

    enum ValueKind
    {
        Float,
        Vector,
        Colour,
        Texture,
    }

    sealed class Property
    {
        public required string Name;
        public ValueKind Kind;
        public Vector4 Value;
        public Texture? Texture;
    }

    public Material(string shader = "plain")
        : this(shader, shader) { }

    public string Name { get; set; } = "";

    public Material Copy()
    {
        var copy = new Material(vertex, fragment, define) { Name = Name };
        copy.properties.Clear();
        foreach (var p in properties)
        {
            copy.properties.Add(
                new()
                {
                    Name = p.Name,
                    Kind = p.Kind,
                    Value = p.Value,
                    Texture = p.Texture,
                }
            );
        }
        return copy;
    }

    public void SetFloat(string name, float value) => GetOrAdd(name, ValueKind.Float).Value = new(value);

    public void SetVector(string name, Vector4 value) => GetOrAdd(name, ValueKind.Vector).Value = value;

    public void SetVector(string name, Vector3 value) => SetVector(name, new Vector4(value, 0));

    public void SetColour(string name, Colour value) => GetOrAdd(name, ValueKind.Colour).Value = value.ToVector();

    public void SetTexture(string name, Texture? value) => GetOrAdd(name, ValueKind.Texture).Texture = value;

    bool Has(string name) => Find(name) != null;

    public float GetFloat(string name) => Find(name)?.Value.X ?? 0;

    public Vector4 GetVector(string name) => Find(name)?.Value ?? default;

    Colour GetColour(string name) => Colour.FromFloats(GetVector(name));

    public Texture? GetTexture(string name) => Find(name)?.Texture;

    public Texture? MainTexture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }
    public Colour Colour
    {
        get => GetColour("_Color");
        set => SetColour("_Color", value);
    }

    /// <summary>Where the visible part of the texture begins, as a fraction of the texture's size.</summary>
    public Vector2 TextureOffset
    {
        get => new(TextureScaleAndOffset.Z, TextureScaleAndOffset.W);
        set => TextureScaleAndOffset = new(TextureScaleAndOffset.X, TextureScaleAndOffset.Y, value.X, value.Y);
    }
    Vector4 TextureScaleAndOffset
    {
        get => Has("_MainTex_ST") ? GetVector("_MainTex_ST") : new(1, 1, 0, 0);
        set => SetVector("_MainTex_ST", value);
    }

    Property? Find(string name)
    {
        for (int i = 0; i < properties.Count; i++)
        {
            if (properties[i].Name == name)
            {
                return properties[i];
            }
        }
        return null;
    }

    Property GetOrAdd(string name, ValueKind kind)
    {
        var found = Find(name);
        if (found == null)
        {
            properties.Add(found = new() { Name = name });
        }
        found.Kind = kind;
        return found;
    }

    /// <summary>Selects this material's shader and passes all its values to it. Call only on the drawing thread.</summary>
    /// <param name="variant">
    /// Words to define in the shader, which select one of its variants. By default the material's own.
    /// </param>
    public ShaderProgram PrepareShader(View view, string? variant = null)
    {
        var shader = ShaderProgram.Get(vertex, fragment, variant ?? define).SetView(view);
        for (int i = 0; i < properties.Count; i++)
        {
            var p = properties[i];
            switch (p.Kind)
            {
                case ValueKind.Float:
                    shader.Set(p.Name, p.Value.X);
                    break;
                case ValueKind.Texture:
                    shader.Set(p.Name, p.Texture ?? Texture.White);
                    break;
                default:
                    shader.Set(p.Name, p.Value);
                    break;
            }
        }
        return shader;
    }
}
