using Engine.Interface;

namespace Strikora.Minigames;

/// <summary>
/// A segment whose gate opens when all its coins have been taken. Each coin removes one of the barriers beside the gate.
/// </summary>
public abstract class CoinObstacle : Obstacle
{
    public required WorldText text;
    public required WorldText text2;
    public required PropRenderer[] blockades;

    protected int collectedCoins;

    protected abstract int CoinCount { get; }

    public override void ResetAll()
    {
        base.ResetAll();
        collectedCoins = 0;
        ShowCount();
        SetCounterColour(Colour.White);
        for (int i = 0; i < blockades.Length; i++)
        {
            float red = Maths.Lerp(.6f, .9f, (float)i / blockades.Length);
            blockades[i].Material.SetVector("_Color", new Vector4(red, 0, 0, 1));
        }
    }

    public override void UpdateObstacle()
    {
        collectedCoins++;
        ShowCount();
        if (collectedCoins >= CoinCount)
        {
            ObstacleState(fail: false);
        }
    }

    public override void ObstacleState(bool fail)
    {
        if (OpenGate())
        {
            SetCounterColour(fail ? PratciseCheckpoint.red : PratciseCheckpoint.green);
        }
    }

    void ShowCount()
    {
        text.Text = $"{collectedCoins}/{CoinCount}";
        text2.Text = text.Text;
        for (int i = 0; i < blockades.Length; i++)
        {
            blockades[i].Object.SetActive(i < blockades.Length - collectedCoins);
        }
    }

    void SetCounterColour(Colour colour)
    {
        text.TextColour = colour;
        text2.TextColour = colour;
    }
}
