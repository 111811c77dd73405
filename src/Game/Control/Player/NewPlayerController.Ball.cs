namespace Strikora.Control;

partial class NewPlayerController
{
    const float BallGlide = 14;
    const float RollsBelow = .7f;

    /// <summary>The offset of a ball that was just taken from its place in his clips. It shrinks, so the ball glides to his feet.</summary>
    Vector3 _ballGap;
    protected Vector3 BallGap => _ballGap;
    Vector3 _ballWas;

    public override void GiveBall(bool b, bool inHands) => _inactivityTimer = 0;

    public override void ChangeBallAnchor(bool inHands)
    {
        if (HasBall)
        {
            AttachBall(_player.Ball!, ballAnchorRootMotion);
        }
    }

    protected void AttachBall(Ball ball, Transform anchor)
    {
        _ballGap = Transform.ToLocal(ball.Position) - BallPlace;
        if (_ballGap.Length() > 4 || Match is { IsPlaying: false, IsPenaltyShootout: false })
        {
            // placed there, not played there
            _ballGap = Vector3.Zero;
            animator[Signals.Carrying] = 1;
        }
        PlaceAnchor();
        ball.Parent = anchor;
        _ballWas = anchor.Position;
    }

    /// <summary>Where his clip has the ball, from his root, which stands a little above the grass.</summary>
    Vector3 BallPlace =>
        animator.HasAnchor ? animator.Anchor - new Vector3(0, defaultY, 0) : new(0, Sheet.BallRadius - defaultY, 1.2f);

    void PlaceAnchor()
    {
        // The clip that lifts a trophy leads its anchor between the hands.
        trophyLocator.LocalPosition = BallPlace;
        ballAnchorRootMotion.LocalPosition = BallPlace + _ballGap;
    }

    /// <summary>The ball follows his feet and rolls as far as it goes.</summary>
    void UpdateBallAnchor(float time)
    {
        _ballGap *= MathF.Exp(-BallGlide * time);
        PlaceAnchor();
        if (!HasBall)
        {
            return;
        }
        var anchor = ballAnchorRootMotion;
        var way = (anchor.Position - _ballWas).Flat();
        _ballWas = anchor.Position;
        if (anchor.LocalPosition.Y > RollsBelow || way.LengthSquared() < 1e-8f)
        {
            return;
        }
        var roll = Maths.Turn(way.Length() / Sheet.BallRadius * Maths.ToDegrees, new Vector3(way.Z, 0, -way.X));
        anchor.Rotation = Quaternion.Normalize(roll * anchor.Rotation);
    }

    public virtual void OnTriggerEnter(Collider own, Collider other) => TakeLooseBall(own, other);

    /// <summary>
    /// A ball that he reached before anybody might take it is his as soon as it has slowed down, or goes along with him. Else
    /// he would run with a ball that nobody has, and that nobody can win from him.
    /// </summary>
    public void OnTriggerStay(Collider own, Collider other)
    {
        if (_ball.Alive() is { } ball && (ball.IsCreeping || (!HasJustKicked && ball.KeepsUpWith(Pace))))
        {
            TakeLooseBall(own, other);
        }
    }

    /// <summary>He may run behind his own kick, and doesn't take it back.</summary>
    bool HasJustKicked => _player.TimeWithBall < .5f;

    Vector3 Pace => Transform.Forward * _speed * Sheet.RunningPace;

    void TakeLooseBall(Collider own, Collider other)
    {
        if (own != playerCollider || other.Object.Layer != _ballLayer)
        {
            return;
        }
        if (HasBall || _ball.Alive() is not { } ball || _player.Type == FieldObjectType.Goalkeeper)
        {
            return;
        }
        var match = Match;
        if (match?.State == GameState.MatchPreview)
        {
            return;
        }
        // In a level nothing follows a set piece until the level opens play: a rebound stays loose.
        bool isBarred = Host is PratciseGame level ? level.SetPiece != GameState.Match : ball.Owner is not null;
        if (isBarred || Host is { CanAcceptBall: false })
        {
            return;
        }
        if (!ball.CanCatch(_player))
        {
            return;
        }
        if (match?.GameSettings is { AllowTackle: false })
        {
            if (ball.Owner is not null)
            {
                return;
            }
            ball.Stop();
        }
        else
        {
            ball.Stop();
            ball.Owner?.GiveBall(null);
        }
        _player.GiveBall(ball);
    }
}
