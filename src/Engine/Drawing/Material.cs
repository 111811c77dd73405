namespace Engine.Drawing;

/// <summary>
/// Defines how a surface looks: a shader and the values that it reads by name, such as "_MainTex" or "_Shininess". A
/// material doesn't own its textures, so whoever created them must dispose of them. It works without a window.
/// </summary>
public sealed class Material(string vertex, string fragment, string define = "")
{
    readonly List<Property> properties =
    [
        new() { Name = "_MainTex", Kind = Kind.Texture },
        new()
        {
            Name = "_Color",
            Kind = Kind.Colour,
            Value = Vector4.One,
        },
    ];

    enum Kind
    {
        Float,
        Vector,
        Colour,
        Texture,
    }

    sealed class Property
    {
        public required string Name;
        public Kind Kind;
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

    public void SetFloat(string name, float value) => Own(name, Kind.Float).Value = new(value);

    public void SetVector(string name, Vector4 value) => Own(name, Kind.Vector).Value = value;

    public void SetVector(string name, Vector3 value) => SetVector(name, new Vector4(value, 0));

    public void SetColour(string name, Colour value) => Own(name, Kind.Colour).Value = value.ToVector();

    public void SetTexture(string name, Texture? value) => Own(name, Kind.Texture).Texture = value;

    bool Has(string name) => Find(name) != null;

    public float GetFloat(string name) => Find(name)?.Value.X ?? 0;

    public Vector4 GetVector(string name) => Find(name)?.Value ?? default;

    Colour GetColour(string name) => Colour.From(GetVector(name));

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
        get => new(Placing.Z, Placing.W);
        set => Placing = new(Placing.X, Placing.Y, value.X, value.Y);
    }
    Vector4 Placing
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

    Property Own(string name, Kind kind)
    {
        var found = Find(name);
        if (found == null)
        {
            properties.Add(found = new() { Name = name });
        }
        found.Kind = kind;
        return found;
    }

    /// <summary>
    /// Selects this material's shader and passes all its values to it. Call only on the drawing thread.
    /// </summary>
    /// <param name="variant">A word to define in the shader instead of the material's own words.</param>
    public Effect Use(View view, string? variant = null)
    {
        var effect = Effect.Of(vertex, fragment, variant ?? define).Begin(view);
        for (int i = 0; i < properties.Count; i++)
        {
            var p = properties[i];
            switch (p.Kind)
            {
                case Kind.Float:
                    effect.Set(p.Name, p.Value.X);
                    break;
                case Kind.Texture:
                    effect.Set(p.Name, p.Texture ?? Texture.White);
                    break;
                default:
                    effect.Set(p.Name, p.Value);
                    break;
            }
        }
        return effect;
    }
}
