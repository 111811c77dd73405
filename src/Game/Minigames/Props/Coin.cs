namespace Strikora.Minigames;

/// <summary>
/// A coin that rotates and moves up and down above its shadow. The zone on the same object reports who takes the coin.
/// </summary>
public sealed class Coin : Component
{
    const float MinHeight = .25f;
    const float MaxHeight = 1.25f;
    const float ShadowWidth = .3f;

    public required Transform coinTr;
    public required Transform shadowTr;

    bool dirUp;
    float speed = 2;

    /// <summary>Degrees by which the coin rotates in each frame.</summary>
    float rotationSpeed = 1.5f;

    /// <summary>Whether the coin stands still.</summary>
    public bool BlockCoin { get; set; } = true;

    /// <summary>Chooses a random height and speed, so that no two coins move alike.</summary>
    public void InitCoin()
    {
        dirUp = GameRandom.Presentation.Range(0, 2) == 0;
        speed = GameRandom.Presentation.Range(1, 1.25f);
        rotationSpeed = GameRandom.Range(.5f, 1.25f); // affects play, because the coin's zone rotates with the coin
        float height = GameRandom.Presentation.Range(MinHeight, MaxHeight);
        SetHeight(height, shadowShrink: height - 1);
    }

    /// <summary>Shows the coin at another position on the pitch and lets it move.</summary>
    public void AppearAt(Vector3 position)
    {
        Transform.Position = position.WithY(Transform.Position.Y);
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
        if (dirUp ? height > MaxHeight : height < MinHeight)
        {
            height = dirUp ? MaxHeight : MinHeight;
            dirUp = !dirUp;
        }
        SetHeight(height, shadowShrink: height - MinHeight);
    }

    void SetHeight(float height, float shadowShrink)
    {
        coinTr.LocalPosition = coinTr.LocalPosition.WithY(height);
        shadowTr.LocalScale = new(ShadowWidth, Maths.Lerp(.6f, .25f, shadowShrink), 1);
    }
}
