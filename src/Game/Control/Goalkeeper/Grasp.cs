using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// How the ball that is seen gets into a goalkeeper's hands, or off them. For the game he has it as soon as it is within his
/// reach. Here it goes on until it meets his hands, which go to where it comes. From then on they have it between them.
/// </summary>
sealed class Grasp(NewBrankarController keeper)
{
    /// <summary>So far from where his clip has the ball his hands still meet it.</summary>
    const float Farthest = 3;

    /// <summary>What he parries so far from there meets his palms. Nearer to his body it would leave through his arms.</summary>
    const float Palms = 1;

    /// <summary>From farther away it was placed in his hands.</summary>
    const float Placed = 8;

    /// <summary>In units a second. A slower ball doesn't come into his hands by itself: he fetches it.</summary>
    const float Flies = 12;

    // Seconds until his hands meet a ball that flies, and one that he fetches.
    const float Latest = .15f;
    const float Soonest = .12f;
    const float Slowest = .2f;

    /// <summary>The part of its pace with which it pushes his hands back.</summary>
    const float Gives = .15f;
    const float SecondsToBringIn = .09f;

    /// <summary>Until his hands are where it has met his body.</summary>
    const float SecondsToGather = .13f;

    /// <summary>The part of what his arms lack that the ball comes nearer to his hands within a frame.</summary>
    const float Slips = .5f;

    /// <summary>In units a second, as fast as it may do so.</summary>
    const float Fastest = 15;

    /// <summary>From the middle of his body to that of a ball that touches it.</summary>
    const float Body = HighBall.TrunkToBall;

    bool comes;
    bool isDropped;
    bool isFetched;

    /// <summary>It passes his hands, and comes upon his body.</summary>
    bool meetsBody;

    /// <summary>It gets no farther than to his body, or to his arms before it.</summary>
    bool staysBefore;

    /// <summary>Where, from his own place.</summary>
    Vector3 atBody;

    /// <summary>Seconds until his hands have it.</summary>
    float left;

    /// <summary>How the ball goes, in units a second.</summary>
    Vector3 pace;

    /// <summary>From where his clip has the ball to where it is in his hands.</summary>
    Vector3 off;
    Vector3 drift;

    /// <summary>The ball is in his hands, or about to touch him.</summary>
    public bool IsOn => Holds || Parries;

    bool Holds { get; set; }

    /// <summary>It will bounce off.</summary>
    bool Parries { get; set; }

    /// <summary>The middle of the ball.</summary>
    public Vector3 Place { get; private set; }

    /// <summary>It has got within his reach, but he can't hold it.</summary>
    public void Parry(Animator figure)
    {
        Parries = true;
        Begin(figure);
    }

    /// <summary>Moves ball and hands by a frame.</summary>
    public void Follow(Animator figure)
    {
        bool holds = keeper is { HasBall: true, Player.BallInHands: true };
        if (holds && !Holds)
        {
            Parries = false;
            Begin(figure);
        }
        Holds = holds;
        Parries = Parries && (comes || RollsOff(figure));
        if (IsOn && comes)
        {
            Approach(figure);
        }
        else if (Holds)
        {
            isDropped |= !figure.HasAnchor;
            if (isDropped)
            {
                Fall();
            }
            else
            {
                Keep(figure);
            }
        }
        else if (!Parries)
        {
            Watch();
            keeper.Dive.ReachForBall(figure, pace.Unit());
        }
    }

    /// <summary>Brings it to where his clip has it. What has met his body waits there for his hands.</summary>
    void Keep(Animator figure)
    {
        var hands = Hands(figure);
        if (left > 0)
        {
            left -= Time.Delta;
            off = keeper.Position + atBody - hands;
        }
        else
        {
            off = Maths.SmoothDamp(off, Vector3.Zero, ref drift, SecondsToBringIn, Time.Delta);
            var lacks = Vector3.Transform(figure.Hands.Lacks, keeper.Transform.Rotation) * Sheet.UnitsPerMetre;
            off -= Maths.Within(Fastest * Time.Delta, lacks * Slips);
        }
        Place = hands + off;
        if (meetsBody)
        {
            // Up to his hands it goes along his body, not through it.
            float inside = Body - Vector3.Dot(Place - keeper.Position, keeper.Transform.Forward);
            Place += keeper.Transform.Forward * (MathF.Max(0, inside) * Maths.Clamp01(off.Length()));
        }
        keeper.Dive.Reach(figure, Place - hands, left);
    }

    /// <summary>Turned past him, the ball rolls along his arms up to his fingertips. False once it is free of them.</summary>
    bool RollsOff(Animator figure)
    {
        if (!staysBefore || Ball.Instance is not { HasOwner: false } ball)
        {
            return false;
        }
        var ahead = keeper.Transform.Forward;
        var hands = Hands(figure);
        var side = keeper.Transform.Right * MathF.Sign(Vector3.Dot(ball.Velocity, keeper.Transform.Right));
        bool goesBehind = Vector3.Dot(ball.Velocity, ahead) < 0;
        if (!goesBehind || Vector3.Dot(hands - Place, side) < -Sheet.BallDrawnRadius)
        {
            return false;
        }
        Place += ball.Velocity * Time.Delta;
        Place += ahead * MathF.Max(0, Body - Vector3.Dot(Place - keeper.Position, ahead));
        keeper.Dive.Reach(figure, Place - hands, 0);
        return true;
    }

    /// <summary>He needs his hands for something else, such as a cheer.</summary>
    void Fall()
    {
        const float bounce = .55f;
        pace.Y += Physics.Gravity.Y * Time.Delta;
        Place += pace * Time.Delta;
        if (Place.Y < Sheet.BallRadius)
        {
            Place = Place with { Y = Sheet.BallRadius };
            pace.Y *= -bounce;
        }
    }

    /// <summary>Where his clip has the ball.</summary>
    Vector3 Hands(Animator figure) => figure.BesideBody(keeper.BallAtFeet.Goal);

    /// <summary>Nobody knows yet who gets it: this is how it comes.</summary>
    void Watch()
    {
        if (Ball.Instance is { } ball)
        {
            pace = (ball.Position - Place) / Time.Delta;
            Place = ball.Position;
        }
    }

    void Begin(Animator figure)
    {
        var way = Hands(figure) - Place;
        off = drift = Vector3.Zero;
        isDropped = false;
        comes = way.Length() < Placed;
        if (!comes)
        {
            left = 0;
            pace = Vector3.Zero;
            staysBefore = false;
            return;
        }
        isFetched = !Parries && pace.Length() < Flies;
        float beside = (way - Along(way)).Length();
        meetsBody = !isFetched && beside > Farthest;
        staysBefore = meetsBody || (Parries && beside > Palms);
        left =
            keeper.Dive.SecondsToContact > 0
                ? keeper.Dive.SecondsToContact
                : Math.Clamp(2 * way.Length() / MathF.Max(1, pace.Length()), Soonest, Slowest);
    }

    /// <summary>The part of a way that leads where the ball goes.</summary>
    Vector3 Along(Vector3 way) => pace.Unit() * Vector3.Dot(way, pace.Unit());

    void Approach(Animator figure)
    {
        var hands = Hands(figure);
        if (!isFetched)
        {
            var ahead = staysBefore ? keeper.Transform.Forward : pace.Unit();
            var way = (staysBefore ? keeper.Position + ahead * Body : hands) - Place;
            float closing = Vector3.Dot(pace, ahead);
            left = MathF.Abs(closing) > 1 ? Math.Clamp(Vector3.Dot(way, ahead) / closing, 0, Latest) : 0;
        }
        float step = MathF.Min(left, Time.Delta);
        var meeting = Place + pace * (isFetched ? left / 2 : left);
        if (!meetsBody)
        {
            meeting = hands + Maths.Within(Farthest, meeting - hands);
            keeper.Dive.Reach(figure, meeting - hands, left - step);
        }
        if (left <= Time.Delta)
        {
            Place = meeting;
            off = meeting - hands;
            drift = isFetched || meetsBody ? Vector3.Zero : pace * Gives;
            pace = Vector3.Zero;
            comes = false;
            atBody = meeting - keeper.Position;
            left = meetsBody ? SecondsToGather : 0;
            return;
        }
        if (isFetched)
        {
            // It slows down evenly, so that it rests where he takes it.
            pace += (6 * (meeting - Place) / left - 4 * pace) / left * step;
            Place += pace * step;
        }
        else
        {
            Place += (meeting - Place) * (step / left);
        }
        left -= step;
    }
}
