namespace Strikora.Match;

/// <summary>When a half may end once its time is up: nobody blows the whistle in the middle of an attack.</summary>
sealed class FinalWhistle
{
    const float AfterReception = .5f;

    // After a set piece in added time, play goes on until somebody has received the ball.
    bool waitsForKick;
    bool waitsForReceiver;
    bool isReceived;
    float sinceReception;

    /// <summary>Play resumes.</summary>
    public void Resume(bool isTimeUp) => waitsForKick = isTimeUp;

    public void Reset()
    {
        waitsForKick = false;
        waitsForReceiver = false;
        isReceived = false;
        sinceReception = 0;
    }

    public void BallIsReceived()
    {
        if (waitsForReceiver)
        {
            waitsForReceiver = false;
            isReceived = true;
            sinceReception = 0;
        }
    }

    /// <summary>To be asked while the ball is in play.</summary>
    public bool MayBlow(Ball ball, Stadium stadium)
    {
        if (ball.Owner is { } owner)
        {
            return MayBlow(owner, stadium);
        }
        if (!ball.IsMoving)
        {
            return (!stadium.IsInAttackingPosition(ball.Position) || ball.IsInactive) && !waitsForKick;
        }
        if (waitsForKick && !waitsForReceiver)
        {
            Reset();
            waitsForReceiver = true;
        }
        return false;
    }

    bool MayBlow(BallOwner owner, Stadium stadium)
    {
        if (owner.IsLocked)
        {
            return false; // a shot or pass under way is let go
        }
        if (isReceived)
        {
            sinceReception += Time.Delta;
            if (sinceReception <= AfterReception)
            {
                return false;
            }
            isReceived = false;
            sinceReception = 0;
            return true;
        }
        return owner.Type == FieldObjectType.Goalkeeper
            || !stadium.IsInAttackingPosition(owner.Position, owner.ParentTeam.FieldSide)
            || (owner.Controller.IsInactive && !waitsForKick);
    }
}
