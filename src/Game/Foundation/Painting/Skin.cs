namespace Strikora.Foundation.Painting;

/// <summary>The appearance of one footballer, apart from the kit. Colours are written as "#rrggbb".</summary>
/// <param name="Boots">Two colours: that of the leather, and that of the sole and stripes.</param>
/// <param name="HairStyle">Name of the hair's mesh without its beginning "hair_". "none" is a shaved head.</param>
/// <param name="Brow">Thickness of the eyebrows; 1 is normal.</param>
/// <param name="Scalp">How much hair shows on the skin of the head, from 0 to 1.</param>
/// <param name="Jaw">Width of the jaw, from -1 (narrow) to 1 (broad).</param>
/// <param name="Chin">Length of the chin, from -1 (short) to 1 (long).</param>
/// <param name="Nose">Size of the nose, from -1 (small) to 1 (large).</param>
/// <param name="EyeOpening">How far the eyes are open; 1 is normal.</param>
/// <param name="Smile">How much the footballer smiles at rest, from 0 to 1.</param>
public sealed record Skin(
    string Tone,
    string Hair,
    string Eyes,
    string[] Boots,
    string HairStyle = "short",
    Beard Beard = Beard.None,
    float Brow = 1,
    float Scalp = .85f,
    float Jaw = 0,
    float Chin = 0,
    float Nose = 0,
    float EyeOpening = 1,
    float Smile = .7f
);
