using Engine.Animation;

namespace Strikora.Control;

// Coming off his line.
partial class NewBrankarController
{
    const float CutsInFront = 5;
    const float RushWithin = 11;
    const float ZakrokDistMag = 49;
    const float AheadCosine = .6f;

    /// <summary>How wide a circle he needs to turn round at a run.</summary>
    const float TurningCircle = 16;

    public void AddTarget()
    {
        if (_hasFocus || _hasFocusPoint || NotPlaying || HasBall || MateHasBall || completeUpdateBlock)
        {
            return;
        }
        _hasFocus = true;
        _hadTarget = false;
    }

    public void RemoveTarget()
    {
        if (!_hasFocus || Host is PratciseGame { Mode: PratciseGameMode.PenaltyAttacking })
        {
            return;
        }
        _hasFocus = false;
        if (HasBall)
        {
            StopCharacter();
            _hadTarget = true;
        }
        else if (!_player.IsPlayerControlled && !CheckBasePosition())
        {
            _hadTarget = true;
        }
    }

    protected override void GuardGoal(BallOwner? holder)
    {
        if (_ball.Alive() is not { } ball)
        {
            return;
        }
        _defenseTarget = holder ?? (FieldObject)ball;
        if (holder is null)
        {
            Fetch(ball);
            return;
        }
        var middle = MiddleOfGoal(holder.Position);
        var cut = holder.Position.Flat() + (middle - holder.Position.Flat()).Unit() * CutsInFront;
        var place = Position.Flat();
        float toCut = (cut - place).Length();
        if (toCut < CutsInFront && !holder.Controller.IsSpecialMove)
        {
            Confront(holder);
        }
        else if ((cut - middle).Length() > (place - middle).Length())
        {
            // The farther away the attack, the nearer to home he waits for it.
            float t = (Math.Clamp(toCut * toCut, 25, 1600) - 25) / 1575;
            var offLine = cut - middle;
            var point = middle + offLine.Unit() * MathF.Min(offLine.Length(), Maths.Lerp(25, 12, t));
            if ((point - Position).Flat().Length() < 4)
            {
                DropTarget();
            }
            else
            {
                MovePlayerTo(point, allowSprint: false, isDirection: false);
            }
        }
        else
        {
            RunTo(cut);
        }
    }

    /// <summary>The place on his line that leaves an attacker as much of the goal on either side, as he sees it.</summary>
    Vector3 MiddleOfGoal(Vector3 attacker)
    {
        var toPost = new Vector3(0, 0, GoalWidth / 2);
        var line = _basePosition.Flat();
        float toOne = Vector3.Distance(attacker.Flat(), line - toPost);
        float toOther = Vector3.Distance(attacker.Flat(), line + toPost);
        return Vector3.Lerp(line - toPost, line + toPost, toOne / (toOne + toOther));
    }

    void Fetch(Ball ball)
    {
        // Sent to where a rolling ball is now, he would run past it.
        var point = ball.CanBeFocused ? ball.MeetingPoint(Position) : ball.Position;
        var way = (point - Position).Flat();
        if (way.Length() < TurningCircle && !Faces(way))
        {
            // Running, he would circle round the ball: he steps to it sideways or backwards.
            MovePlayerTo(point, allowSprint: false, isDirection: false);
        }
        else
        {
            RunTo(point);
        }
    }

    bool Faces(Vector3 way) => Vector3.Dot(Transform.Forward, way.Unit()) > AheadCosine;

    void DropTarget()
    {
        if (_hasTarget)
        {
            _hadTarget = true;
        }
        _hasTarget = false;
    }

    void RunTo(Vector3 point)
    {
        _isFocused = false;
        var way = (point - Position).Flat();
        MovePlayerTo(point, way.Length() > 5 && Faces(way), false);
    }

    /// <summary>Near enough to dive at the attacker's feet, unless he would dive towards his own goal.</summary>
    void Confront(BallOwner holder)
    {
        _hasTarget = false;
        _hadTarget = true;
        _isFocused = false;
        var forward = Transform.Forward;
        var place = Position;
        bool inFront = Side == FieldSide.Left ? place.X >= _basePosition.X : place.X <= _basePosition.X;
        float ahead = MathF.Abs(forward.X) < 1e-4f ? float.PositiveInfinity : (_basePosition.X - place.X) / forward.X;
        bool towardsGoal = ahead > 0 && ahead < RushWithin;
        if (inFront && !towardsGoal)
        {
            if (!IsInVybehFull)
            {
                DoVybeh(1);
            }
        }
        else if (Vector3.Dot(forward, holder.Position - place) < 0)
        {
            _turnBeforeZakrok = true;
        }
    }

    public override void DoVybeh(int num)
    {
        if (Match is { IsPlaying: false } || completeUpdateBlock)
        {
            return;
        }
        animator.Reset(Signals.ForceStop);
        animator.Pull(Signals.Vybeh);
        animator[Signals.VybehNum] = num;
    }

    /// <summary>He is at the attacker's feet.</summary>
    [ClipCall]
    public void Zakrok(int num)
    {
        if (HasBall)
        {
            return;
        }
        StopCharacter();
        if (
            Match is { IsPlaying: false }
            || _ball.Alive() is not { IsOut: false } ball
            || (ball.Position - Position).LengthSquared() >= ZakrokDistMag
        )
        {
            return;
        }
        if (ball.Owner is { } owner)
        {
            if (owner.ParentTeam == _player.ParentTeam || !owner.CanBeTackled)
            {
                return;
            }
            owner.GiveBall(null);
            owner.Controller.Stagger(false);
        }
        _player.GiveBall(ball, toHands: true, changeParent: true, callback: true);
    }
}
