namespace Strikora.Workshop;

/// <summary>A team of the steering test.</summary>
sealed class AiTestTeam : Component
{
    public required FieldSide side;
    public required AITeamFormation formation;
    public required AiTestPlayer[] players;
    public int id;
    public bool hasBall;
    public AiTest game = null!;
    public AiTestTeam otherTeam = null!;

    /// <summary>Fraction (0 to 1) of the way from the team's defending positions to its attacking positions.</summary>
    public float AttackProgress
    {
        get
        {
            if (game.ball.owner is not { } owner)
            {
                return 0;
            }
            float advance = Maths.InverseLerp(
                owner.defensePosition.X,
                owner.offensePosition.X,
                game.ball.Transform.Position.X
            );
            return hasBall ? advance : 1 - advance;
        }
    }

    public void Setup(AiTest game, int id)
    {
        this.game = game;
        this.id = id;
        otherTeam = game.teams.First(team => team != this);
        for (int i = 0; i < players.Length; i++)
        {
            players[i].Setup(this);
            if (formation.Position(i + 1) is { } slot)
            {
                players[i]
                    .SetupFormation(ToWorldPosition(slot.AttackingPosition), ToWorldPosition(slot.DefendingPosition));
            }
        }
    }

    Vector3 ToWorldPosition(Vector3 local) =>
        Transform.ToWorld(local) * (side == FieldSide.Left ? new Vector3(-1, 1, -1) : Vector3.One);

    public void BallOwnerChanged(AiTestPlayer player) => hasBall = player.parentTeam == this;
}
