using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// Animates the visible ball on its way into a goalkeeper's hands, or off them. For the rules, he has the ball as soon
/// as it is within his reach. The visible one flies on until it meets his hands, which move towards it, and then stays
/// between them.
/// </summary>
sealed class Grasp(NewBrankarController keeper)
{
    /// <summary>
    /// Distance in units by which the goalkeeper's hands can leave their position in the clip to meet the ball.
    /// </summary>
    const float Farthest = 3;

    /// <summary>
    /// Distance in units from the hands within which a parried ball touches the palms. A ball farther away is kept in
    /// front of the body, so that it doesn't pass through the arms.
    /// </summary>
    const float Palms = 1;

    /// <summary>Distance in units from the hands beyond which the ball was placed in them, not caught.</summary>
    const float Placed = 8;

    /// <summary>Speed in units per second from which a ball flies into the hands. A slower one is fetched.</summary>
    const float Flies = 12;

    // Seconds until the hands meet the ball: at most for a ball that flies; at least and at most for one that is
    // fetched.
    const float Latest = .15f;
    const float Soonest = .12f;
    const float Slowest = .2f;

    /// <summary>Fraction of its speed with which the ball pushes the hands back.</summary>
    const float Gives = .15f;
    const float SecondsToBringIn = .09f;

    /// <summary>Seconds until the hands reach a ball that has hit the body.</summary>
    const float SecondsToGather = .13f;

    /// <summary>Fraction of the gap that the ball closes in a frame if the arms are too short to reach it.</summary>
    const float Slips = .5f;

    /// <summary>
    /// Speed in units per second at which the ball may at most slide towards hands that can't reach it.
    /// </summary>
    const float Fastest = 15;

    /// <summary>Distance in units from the centre of the body to the centre of a ball that touches it.</summary>
    const float Body = HighBall.TrunkToBall;

    bool comes;
    bool isDropped;
    bool isFetched;

    /// <summary>Whether the ball passes the hands and hits the body.</summary>
    bool meetsBody;

    /// <summary>
    /// Whether the ball gets no farther than to the goalkeeper's body, or to his arms in front of it.
    /// </summary>
    bool staysBefore;

    /// <summary>Where the ball has hit the body, relative to the goalkeeper's position.</summary>
    Vector3 atBody;

    /// <summary>Seconds until the hands have the ball.</summary>
    float left;

    /// <summary>The ball's velocity in units per second.</summary>
    Vector3 pace;

    /// <summary>Offset of the ball from its position in the goalkeeper's clip.</summary>
    Vector3 off;
    Vector3 drift;

    /// <summary>Whether the ball is in the goalkeeper's hands or about to touch him.</summary>
    public bool IsOn => Holds || Parries;

    bool Holds { get; set; }

    /// <summary>Whether the ball will bounce off the goalkeeper.</summary>
    bool Parries { get; set; }

    /// <summary>Position of the visible ball's centre.</summary>
    public Vector3 Place { get; private set; }

    /// <summary>Called when the ball is within the goalkeeper's reach, but he can't hold it.</summary>
    public void Parry(Animator figure)
    {
        Parries = true;
        Begin(figure);
    }

    /// <summary>Moves the visible ball and the hands on by one frame.</summary>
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

    /// <summary>
    /// Brings the ball to its position in the clip. A ball that has hit the body first waits there for the hands.
    /// </summary>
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
            // On its way to the hands, the ball moves along the body, not through it.
            float inside = Body - Vector3.Dot(Place - keeper.Position, keeper.Transform.Forward);
            Place += keeper.Transform.Forward * (MathF.Max(0, inside) * Maths.Clamp01(off.Length()));
        }
        keeper.Dive.Reach(figure, Place - hands, left);
    }

    /// <summary>
    /// Rolls a ball that goes past the goalkeeper along his arms. Returns false once it has left his fingertips.
    /// </summary>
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

    /// <summary>
    /// Lets the ball fall, because the goalkeeper needs his hands for something else, such as a celebration.
    /// </summary>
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

    /// <summary>Returns the position of the ball in the goalkeeper's clip.</summary>
    Vector3 Hands(Animator figure) => figure.BesideBody(keeper.BallAtFeet.Goal);

    /// <summary>Notes the ball's position and velocity while it isn't clear yet who gets it.</summary>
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

    /// <summary>Returns the part of a vector that points in the ball's direction.</summary>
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
            // The ball slows down evenly, so that it rests where the goalkeeper takes it.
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
