using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>
/// The ring that shows how long the next tile has until it turns to lava, and the flames when that happens.
/// </summary>
public sealed class LavaTimer
{
    public const int Points = 40;

    const float Radius = 4;
    const float HeightAboveGrass = .12f;

    public required LineRenderer ring;
    public required ParticleSystem flames;

    /// <param name="fractionLeft">Fraction (0 to 1) of the tile's time that is left.</param>
    public void Show(Vector3 centre, float fractionLeft)
    {
        ring.Enabled = true;
        ring.Colour = PratciseCheckpoint.red.Lerp(Colour.White, fractionLeft);
        for (int i = 0; i < Points; i++)
        {
            var (sin, cos) = Maths.SinCos(MathF.Tau * fractionLeft * i / (Points - 1));
            ring.SetPoint(i, centre + new Vector3(sin * Radius, HeightAboveGrass, cos * Radius));
        }
    }

    public void Hide() => ring.Enabled = false;

    public void Erupt(Vector3 centre)
    {
        flames.Transform.Position = centre;
        flames.Play();
    }
}
