namespace Strikora.CareerLevels;

/// <summary>
/// Like <see cref="PenaltyPratcise"/>, but the controls are hidden after the user's kick and between attempts.
/// </summary>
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
        if (isAttackingMode && WasKicked)
        {
            Controls.Hide();
        }
    }

    protected override void OnAttemptEnded(bool success) => Controls.Hide();
}
