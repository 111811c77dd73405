namespace Strikora.Match;

/// <summary>The base of the ball and of everybody who can hold it.</summary>
public abstract class FieldObject : Component
{
    public FieldObjectType Type { get; init; }

    public virtual Vector3 Position
    {
        get => Transform.Position;
        protected set => Transform.Position = value;
    }

    /// <summary>What the match camera follows.</summary>
    public virtual Vector3 CameraAnchorPosition => Position;

    public virtual void SetPosition(Vector3 newPosition, bool useDefaultY) => Position = newPosition;

    public virtual float Speed => 0;
}
