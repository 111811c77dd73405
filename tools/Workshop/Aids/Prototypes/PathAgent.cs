/*
 * Moves the object towards Destination at a constant speed and keeps its height, while IsStopped
 * pauses it without forgetting the destination.
 */
namespace Strikora.Workshop;

/// <summary>Moves its object straight to a destination without rotating it.</summary>
sealed class PathAgent : Component
{
    public float speed = 11;

    public Vector3? Destination { get; set; }
    public bool IsStopped { get; set; }

    /// <summary>
    /// Ignores height, as the movement does. It is 0 without a destination too, so check
    /// Destination before taking 0 as an arrival.
    /// </summary>
    public float RemainingDistance => Destination is { } end ? (end - Transform.Position).Flat().Length() : 0;

    protected override void OnUpdate()
    {
        if (!IsStopped && Destination is { } end)
        {
            Transform.Position = Maths.MoveTowards(
                Transform.Position,
                end.WithY(Transform.Position.Y),
                speed * Time.Delta
            );
        }
    }
}
