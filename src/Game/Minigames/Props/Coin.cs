namespace Strikora.Minigames;

/// <summary>A coin that spins and bobs above its shadow. The zone on the same object reports who takes it.</summary>
public sealed class Coin : Component
{
    const float Lowest = .25f;
    const float Highest = 1.25f;
    const float ShadowWidth = .3f;

    public required Transform coinTr;
    public required Transform shadowTr;

    bool dirUp;
    float speed = 2;

    /// <summary>Degrees a frame.</summary>
    float rotationSpeed = 1.5f;

    /// <summary>It stands still.</summary>
    public bool BlockCoin { get; set; } = true;

    /// <summary>Draws a new height and pace, so that no two coins move alike.</summary>
    public void InitCoin()
    {
        dirUp = Chance.ForShow.Range(0, 2) == 0;
        speed = Chance.ForShow.Range(1, 1.25f);
        rotationSpeed = Chance.Range(.5f, 1.25f); // its zone has corners, so how it lies decides who reaches it
        float height = Chance.ForShow.Range(Lowest, Highest);
        SetHeight(height, shadowShrink: height - 1);
    }

    /// <summary>Shows it over another place of the pitch, moving.</summary>
    public void AppearAt(Vector3 place)
    {
        Transform.Position = place.WithY(Transform.Position.Y);
        InitCoin();
        BlockCoin = false;
        Object.SetActive(true);
    }

    protected override void OnUpdate()
    {
        if (BlockCoin || Time.Delta == 0)
        {
            return;
        }
        Transform.Spin(rotationSpeed);
        float height = coinTr.LocalPosition.Y + (dirUp ? speed : -speed) * Time.Delta;
        if (dirUp ? height > Highest : height < Lowest)
        {
            height = dirUp ? Highest : Lowest;
            dirUp = !dirUp;
        }
        SetHeight(height, shadowShrink: height - Lowest);
    }

    void SetHeight(float height, float shadowShrink)
    {
        coinTr.LocalPosition = coinTr.LocalPosition.WithY(height);
        shadowTr.LocalScale = new(ShadowWidth, Maths.Lerp(.6f, .25f, shadowShrink), 1);
    }
}
