namespace Strikora.Workshop;

/// <summary>
/// Space draws a recorded flight of the ball as a line, and kicks the real ball with the same elevation and power.
/// </summary>
public sealed class TrajectorySamples : Component
{
    public required Ball ball;
    public TrajectorySampleData sampleData = new();
    public float angle = 25;
    public float shotPower = .5f;
    public required Engine.Drawing.LineRenderer line;

    TrajectoryQuery query = new();
    Vector3 start;
    bool moving;

    protected override void OnStart() => start = ball.Position;

    protected override void OnUpdate()
    {
        if (moving)
        {
            if (ball.IsMoving)
            {
                return;
            }
            ball.SetPosition(start, useDefaultY: false);
            moving = false;
        }
        else if (Input.Pressed(Key.Space))
        {
            KickBall();
        }
    }

    void KickBall()
    {
        sampleData.QueryData(angle, shotPower, ref query);
        DrawFlight();
        ball.Parent = null;
        ball.PenaltyShoot(new(0, angle), shotPower, left: false);
        moving = true;
    }

    void DrawFlight()
    {
        List<Vector3> points = [];
        for (float t = 0; t <= 1 && query.QueryX(t, out float x, true) && query.QueryY(t, out float y, true); t += .01f)
        {
            points.Add(start.Flat() + new Vector3(x, y, 0));
        }
        line.PointCount = points.Count;
        for (int i = 0; i < points.Count; i++)
        {
            line.SetPoint(i, points[i]);
        }
    }
}
