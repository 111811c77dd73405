namespace Strikora.Match;

/// <summary>Base of the ball and of all players who can have it.</summary>
public abstract class FieldObject : Component
{
    public FieldObjectType Type { get; init; }

    public virtual Vector3 Position
    {
        get => Transform.Position;
        protected set => Transform.Position = value;
    }

    /// <summary>Position that the match camera follows.</summary>
    public virtual Vector3 CameraAnchorPosition => Position;

    public virtual void SetPosition(Vector3 newPosition, bool useDefaultY) => Position = newPosition;

    public virtual float Speed => 0;
}
