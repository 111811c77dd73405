namespace Strikora.Workshop;

/// <summary>
/// A player of the steering test. A spring force draws the player into position; other forces avoid, pursue or mark
/// opponents.
/// </summary>
sealed class AiTestPlayer : Component
{
    const float AvoidForce = 10;
    const float CosineOf45Degrees = .707f;

    /// <summary>
    /// Factors for the time by which a pursuer aims ahead of an opponent. Rows: the opponent is behind, beside or ahead of
    /// the pursuer. Columns: the opponent runs against the pursuer's direction, across it or along it.
    /// </summary>
    static readonly float[][] pursuitTimeFactors =
    [
        [2, 2, .5f],
        [4, .8f, 1],
        [.85f, 1.8f, 4],
    ];

    public int id;

    /// <summary>Whether the player always stands still, whatever the steering forces.</summary>
    public bool isPc;
    public float speed = 100;
    public float ballSpeedMod = .9f;
    public float tackleRange = 5;
    public float engageRange = 30;
    public float arrivalRadius = .25f;
    public float predictTime = .1f;
    public float attackSpeed = 1;
    public float springStrength = 10;
    public float springStartRange = 10;
    public float springStopRange = 1;
    public float avoidStrenght = 1;
    public float pursuitStrength = 1;
    public float followStrength = 1;
    public float acceptableDistance = 5;
    public Transform? tackleRangeIndicator;
    public Transform? engageRangeIndicator;

    public AiTestTeam parentTeam = null!;
    public Vector3 defensePosition;
    public Vector3 offensePosition;

    AiTestBall? ball;
    Vector3 targetPosition;
    Vector3 moveVector;
    Vector3 springVector;
    Vector3 avoidVector;
    Vector3 pursuitVector;
    Vector3 followVector;
    float springWeight = 1;
    float followWeight = 1;
    bool isSpringApplied;
    bool isPursueing;
    bool isFollowing;
    bool wasPursueing;
    bool wasFollowing;

    public Vector3 Position => Transform.Position.Flat();

    bool IsSteered => !isPc && Object.IsActive;

    public void Setup(AiTestTeam team)
    {
        parentTeam = team;
        tackleRangeIndicator?.LocalScale = new(tackleRange);
        engageRangeIndicator?.LocalScale = new(engageRange);
    }

    public void SetupFormation(Vector3 attackingPosition, Vector3 defendingPosition)
    {
        offensePosition = attackingPosition;
        defensePosition = defendingPosition;
        targetPosition = defendingPosition;
    }

    public void GiveBall(AiTestBall? b, bool recursive)
    {
        ball = b;
        if (recursive)
        {
            b?.GiveTo(this);
        }
    }

    /// <summary>Decides where the player goes in this frame.</summary>
    public void AI()
    {
        if (!IsSteered)
        {
            return;
        }
        targetPosition = ball is not null
            ? Maths.Lerp(targetPosition, offensePosition, Time.Delta * attackSpeed)
            : Maths.Lerp(defensePosition, offensePosition, parentTeam.AttackProgress);
        UpdateSpringForce();
        avoidVector = Vector3.Zero;
        followVector = Vector3.Zero;
        isPursueing = false;
        isFollowing = false;
        foreach (var opponent in parentTeam.otherTeam.players)
        {
            if (parentTeam.game.TryGetPairInfo(this, opponent, out var info))
            {
                ReactToOpponent(opponent, info.Distance);
            }
        }
        moveVector = (avoidVector * avoidStrenght + ChooseForce()).Normalised();
    }

    public void Tick(float dt)
    {
        if (IsSteered && moveVector != Vector3.Zero)
        {
            Transform.Position += moveVector * speed * dt * (ball is null ? 1 : ballSpeedMod);
            Transform.Rotation = Maths.Look(moveVector);
        }
    }

    void UpdateSpringForce()
    {
        var offset = targetPosition - Position;
        isSpringApplied = offset.Length() > (isSpringApplied ? springStopRange : springStartRange);
        springWeight = isSpringApplied ? offset.Length() : 1;
        springVector = offset.Normalised();
    }

    void ReactToOpponent(AiTestPlayer opponent, float distance)
    {
        if (opponent.ball is not null)
        {
            PursueOpponent(opponent, distance);
        }
        else if (distance <= engageRange && parentTeam.hasBall)
        {
            AvoidOpponent(opponent);
        }
        else if (distance <= engageRange)
        {
            MarkOpponent(opponent, distance);
        }
    }

    void AvoidOpponent(AiTestPlayer opponent)
    {
        var soon = PredictPosition(predictTime);
        float distance = Vector3.Distance(opponent.Position, soon);
        var threat = opponent.PredictPosition(MathF.Min(predictTime, distance / speed));
        avoidVector +=
            (soon - threat).Normalised() * AvoidForce * (distance > tackleRange ? tackleRange / distance : 1);
    }

    void PursueOpponent(AiTestPlayer opponent, float distance)
    {
        if (distance >= ReactionDistance(wasPursueing) + opponent.tackleRange)
        {
            return;
        }
        int forwardness = Classify(Vector3.Dot(Transform.Forward, (opponent.Position - Position).Normalised()));
        int parallelness = Classify(Vector3.Dot(Transform.Forward, opponent.Transform.Forward));
        float time = distance / speed * pursuitTimeFactors[forwardness][parallelness];
        var offset = opponent.PredictPosition(MathF.Min(predictTime, time)) - Position;
        pursuitVector = offset.Length() > arrivalRadius ? offset.Normalised() : Vector3.Zero;
        isPursueing = true;

        static int Classify(float cosine) =>
            cosine switch
            {
                < -CosineOf45Degrees => 0,
                > CosineOf45Degrees => 2,
                _ => 1,
            };
    }

    /// <summary>
    /// Moves between an opponent and the ball. The nearer the opponent, the smaller the gap that the player leaves.
    /// </summary>
    void MarkOpponent(AiTestPlayer opponent, float distance)
    {
        var fromBall = opponent.Position - parentTeam.game.ball.Transform.Position.Flat();
        float gap = Maths.Lerp(1, 5, Math.Clamp(distance, 1, engageRange) / engageRange);
        var offset = opponent.Position - fromBall.Normalised() * gap - Position;
        followVector += offset.Normalised();
        followWeight = .25f * fromBall.Length() + .75f * offset.Length();
        isFollowing = true;
    }

    /// <summary>
    /// Chooses the force that moves the player: pursuit comes before marking. A player who is too far out of position only
    /// follows the spring force.
    /// </summary>
    Vector3 ChooseForce()
    {
        if (isPursueing && springWeight < ReactionDistance(wasPursueing))
        {
            wasPursueing = true;
            return pursuitVector * pursuitStrength;
        }
        if (isFollowing && springWeight < ReactionDistance(wasFollowing))
        {
            wasFollowing = true;
            return followVector.Normalised() * followWeight * followStrength;
        }
        wasPursueing = false;
        wasFollowing = false;
        return isSpringApplied ? springVector * springWeight * springStrength : Vector3.Zero;
    }

    /// <summary>
    /// Distance in units by which a player may leave the formation for an opponent, and up to which opponents are pursued.
    /// It is larger once the player has begun, so that players don't waver at the limit.
    /// </summary>
    float ReactionDistance(bool isEngaged) => engageRange + (isEngaged ? acceptableDistance : -acceptableDistance);

    Vector3 PredictPosition(float seconds) => Position + moveVector * speed * seconds;
}
