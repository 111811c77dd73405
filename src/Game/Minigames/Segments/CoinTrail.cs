using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>
/// A segment with one coin that appears at one position after another. When the runner comes near, a transparent "ghost"
/// coin shows the next position.
/// </summary>
public abstract class CoinTrail : CoinObstacle
{
    const float GhostFullyVisibleDistance = 2;
    const float GhostInvisibleDistance = 7;

    static readonly Colour ghostCoinColor = new(0, 255, 255);

    public required Coin ghostCoin;
    public required PropRenderer ghostCoinMesh;
    public required SpriteRenderer ghostCoinShadow;

    Transform[] trail = [];

    protected override int CoinCount => trail.Length;

    public override void ResetAll()
    {
        trail = CreateTrail();
        base.ResetAll();
        MoveCoin();
    }

    public override void UpdateAll()
    {
        base.UpdateAll();
        FadeGhost();
    }

    public override void UpdateObstacle()
    {
        base.UpdateObstacle();
        MoveCoin();
        if (collectedCoins < CoinCount)
        {
            return;
        }
        foreach (var zone in BadCheckpoints.Skip(1).Where(zone => zone.CheckpointType == CheckpointType.Cone))
        {
            zone.Object.SetActive(false);
        }
    }

    /// <summary>The coin's positions for one attempt, in their order.</summary>
    protected abstract Transform[] CreateTrail();

    void MoveCoin()
    {
        if (collectedCoins < trail.Length)
        {
            GoodCheckpoints[0].IntData = CourseZoneCode.Reward;
            GoodCheckpoints[0].Get<Coin>()!.AppearAt(trail[collectedCoins].Position);
        }
        ghostCoin.Object.SetActive(false);
        if (collectedCoins + 1 < trail.Length)
        {
            ghostCoin.AppearAt(trail[collectedCoins + 1].Position);
        }
        FadeGhost();
    }

    void FadeGhost()
    {
        if (!gateActive || PlayerTransform == null)
        {
            return;
        }
        float distance = (PlayerTransform.Position - GoodCheckpoints[0].Position).Flat().Length();
        float alpha = Maths.InverseLerp(GhostInvisibleDistance, GhostFullyVisibleDistance, distance);
        ghostCoinMesh.Material.SetVector("_Color", ghostCoinColor.WithAlpha(alpha).ToVector());
        ghostCoinShadow.Alpha = alpha;
    }
}
