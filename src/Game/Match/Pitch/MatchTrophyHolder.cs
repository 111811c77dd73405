namespace Strikora.Match;

/// <summary>The pedestal that is shown before a match. On it stands the trophy that can be won, or the ball.</summary>
public sealed class MatchTrophyHolder : Component
{
    public required Transform trophyParent;
    public required Transform ballParent;
    SceneObject? trophy;

    public bool HasTrophy => trophy.IfAlive() != null;

    public void SetTrophy(SceneObject t, Vector3 localPos)
    {
        trophy = t;
        PutOnPedestal(t.Transform, trophyParent, localPos);
        t.Transform.LocalRotation = Quaternion.Identity;
    }

    public void SetBall(Ball? b)
    {
        if (b != null)
        {
            PutOnPedestal(b.Transform, ballParent, Vector3.Zero);
        }
    }

    /// <summary>Removes the trophy from the pedestal.</summary>
    public void Clear()
    {
        trophy.IfAlive()?.Destroy();
        trophy = null;
    }

    void PutOnPedestal(Transform item, Transform? parent, Vector3 localPosition)
    {
        item.SetParent(parent ?? Transform, keepWorld: false);
        item.LocalPosition = localPosition;
    }
}
