using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Practice;

/// <summary>A number that floats up from the pitch and fades within a second.</summary>
public sealed class PratciseScoreText : Component
{
    public const int DefaultFontSize = 144;
    const float UnitsPerFontSize = 4f / DefaultFontSize;
    const float RiseSpeed = 4;

    public required WorldText _text;

    float _timer;

    public void SetText(Vector3 pos, int score, Colour c, int size) =>
        SetText(pos, score.ToString("+0;-0", CultureInfo.InvariantCulture), c, size);

    public void SetText(Vector3 pos, string score, Colour c, int size)
    {
        _timer = 2;
        _text.Text = score;
        _text.Height = size * UnitsPerFontSize;
        _text.TextColour = c;
        if (c.R > 2 * c.G)
        {
            // Red text is too dark for a dark outline.
            _text.OutlineColour = Colour.White;
        }
        Transform.Position = pos;
        if (Camera.Main is { } camera)
        {
            Transform.Rotation = Maths.Look(pos - camera.Transform.Position);
        }
    }

    protected override void OnUpdate()
    {
        _timer -= 2 * Time.Delta;
        Transform.Position += Vector3.UnitY * RiseSpeed * Time.Delta;
        _text.Alpha = Maths.Clamp01(_timer);
        if (_timer <= 0)
        {
            Object.Destroy();
        }
    }
}
