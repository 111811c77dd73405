namespace Strikora.Match;

/// <summary>
/// What is left of the way from the last view to this one. It shrinks gently, so that the picture swings over where a cut
/// would tear the play apart.
/// </summary>
sealed class CameraGlide
{
    const float ShortestSeconds = .9f;

    /// <summary>Degrees a second, on average. From a quicker swing one looks away.</summary>
    const float QuickestTurn = 70;

    Vector3 way;
    Vector3 turn;
    float view;
    float length = ShortestSeconds;
    float time = ShortestSeconds;

    /// <summary>How far the picture is still from where the view has its place.</summary>
    public Vector3 Gap => way * Share;

    /// <summary>Degrees by which it is still turned away.</summary>
    public Vector3 Turn => turn * Share;

    /// <summary>By so many degrees it still sees more than the new view.</summary>
    public float View => view * Share;

    float Share => 1 - Maths.SmoothStep(0, 1, time / length);

    /// <param name="way">From the place of the new view back to that of the old one.</param>
    /// <param name="from">The old view's angles.</param>
    /// <param name="to">The new view's angles.</param>
    /// <param name="view">By how much the old field of view was wider.</param>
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
