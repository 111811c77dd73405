namespace Strikora.Match;

/// <summary>Anything on the pitch that the match reasons about: the ball and whoever can hold it.</summary>
public abstract class FieldObject : Component
{
    public FieldObjectType type;
    public FieldObjectType Type => type;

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
