namespace Strikora.Foundation.Painting;

/// <summary>What one footballer looks like, apart from his kit. Colours are written as "#rrggbb".</summary>
/// <param name="Boots">The leather, and the sole and flash.</param>
/// <param name="HairStyle">Names the model's mesh "hair_..."; "none" is a shaved head.</param>
/// <param name="Brow">The weight of his eyebrows; 1 is usual.</param>
/// <param name="Scalp">How much hair shows on the skin of his head, 0 to 1.</param>
/// <param name="Jaw">From narrow, -1, to broad, 1.</param>
/// <param name="Chin">From short, -1, to long, 1.</param>
/// <param name="Nose">From small, -1, to large, 1.</param>
/// <param name="EyeOpening">1 is usual.</param>
/// <param name="Smile">How much he smiles at rest, 0 to 1.</param>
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
