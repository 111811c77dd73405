namespace Strikora.Control;

/// <summary>Changes the labels of the buttons when a team gets or loses the ball.</summary>
public sealed class ControlButtons : Component
{
    public required ControlButton passButton;
    public required ControlButton shootButton;
    public required ControlButton specialButton;
    public required ControlButton jumpLeftButton;
    public required ControlButton jumpRightButton;
    Ball? _ball;
    bool hasNoOpponents;

    /// <summary>Whether there is no opponent to tackle. The labels then always read as if the user had the ball.</summary>
    public bool HasNoOpponents
    {
        get => hasNoOpponents;
        set
        {
            hasNoOpponents = value;
            if (value)
            {
                OnBallOwnerChanged(null);
            }
        }
    }

    protected override void OnEnabled()
    {
        if (GameBase.Current == null)
        {
            return;
        }
        _ball = Ball.Instance;
        _ball?.OwnerChanged += OnBallOwnerChanged;
    }

    protected override void OnDisabled()
    {
        _ball?.OwnerChanged -= OnBallOwnerChanged;
        _ball = null;
    }

    public void OnBallOwnerChanged(BallOwner? p)
    {
        if (Game.Instance is { PlayerCanControl: false })
        {
            return;
        }
        bool hasBall =
            HasNoOpponents
            || GameBase.Current is { SetPiece: GameState.PenaltyAttacking }
            || p is { ParentTeam.IsPlayerControlled: true };
        passButton.SetHasBall(hasBall);
        shootButton.SetHasBall(hasBall);
        specialButton.SetHasBall(hasBall);
    }
}
