namespace Strikora.Workshop;

/// <summary>Curved paths that rise between two points.</summary>
public static class Bezier
{
    const float ControlPointDistanceModifier = .25f;

    public static Vector3 GetPoint(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        float u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    /// <summary>The two control points that bend the path upwards. A path along the x-axis stays straight.</summary>
    public static (Vector3 P1, Vector3 P2) SetBezierControlPoints(Vector3 start, Vector3 end)
    {
        if (start == end)
        {
            return (start, end);
        }
        float pull = Vector3.Distance(start, end) * ControlPointDistanceModifier;
        var middle = (start + end) / 2;
        return (middle + GetControlVector(middle, start) * pull, end + GetControlVector(start, end) * pull);
    }

    public static Vector3 GetControlVector(Vector3 start, Vector3 end) =>
        Vector3.Transform((end - start).Normalised(), Maths.Rotation(end.Z < start.Z ? 90 : -90, Vector3.UnitX));
}
