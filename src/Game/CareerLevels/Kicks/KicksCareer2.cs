namespace Strikora.CareerLevels;

/// <summary>Penalties, taken or kept, by the rules of the drill. The controls disappear once the user can do no more.</summary>
public sealed class KicksCareer2 : PenaltyPratcise
{
    public override void Play()
    {
        base.Play();
        Controls.Show();
    }

    public override void Next()
    {
        base.Next();
        if (isAttackingMode && WasShot)
        {
            Controls.Hide();
        }
    }

    protected override void AttemptEnded(bool success) => Controls.Hide();
}
