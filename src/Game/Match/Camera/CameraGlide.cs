namespace Strikora.Match;

/// <summary>
/// The remaining difference between the previous view and the present one. It shrinks smoothly, so that the picture
/// swings over without a cut while play goes on.
/// </summary>
sealed class CameraGlide
{
    const float ShortestSeconds = .9f;

    /// <summary>Max average rotation in degrees per second. A faster one makes people look away.</summary>
    const float QuickestTurn = 70;

    Vector3 way;
    Vector3 turn;
    float view;
    float length = ShortestSeconds;
    float time = ShortestSeconds;

    /// <summary>Offset in units from the new view's position to where the camera still is.</summary>
    public Vector3 Gap => way * Share;

    /// <summary>Degrees by which the camera is still rotated away from the new view.</summary>
    public Vector3 Turn => turn * Share;

    /// <summary>Degrees by which the field of view is still wider than in the new view.</summary>
    public float View => view * Share;

    float Share => 1 - Maths.SmoothStep(0, 1, time / length);

    /// <param name="way">Offset in units from the new view's position to the old one's.</param>
    /// <param name="from">Angles of the old view in degrees.</param>
    /// <param name="to">Angles of the new view in degrees.</param>
    /// <param name="view">Degrees by which the old field of view was wider.</param>
    public void Begin(Vector3 way, Vector3 from, Vector3 to, float view)
    {
        this.view = view;
        this.way = way;
        turn = new(Maths.DeltaAngle(to.X, from.X), Maths.DeltaAngle(to.Y, from.Y), 0);
        length = MathF.Max(ShortestSeconds, MathF.Abs(turn.Y) / QuickestTurn);
        time = 0;
    }

    public void Update(float seconds) => time = MathF.Min(time + seconds, length);

    public void End() => time = length;
}
