namespace Engine.Drawing;

/// <summary>A part of an object that cameras see. What it needs on the graphics card is made when it is first drawn.</summary>
public abstract class Renderer : Component
{
    static readonly List<Renderer> all = [];
    static bool sorted;
    int order;

    /// <summary>Low numbers are drawn first. What hides much goes early, what one sees through goes late.</summary>
    public int Order { get => order; set => (order, sorted) = (value, false); }

    /// <summary>All it needs is on the graphics card.</summary>
    internal bool WasDrawn { get; set; }

    /// <summary>Among those of the same order the farthest is drawn first.</summary>
    public virtual bool IsSeeThrough => false;

    internal static IReadOnlyList<Renderer> All
    {
        get
        {
            if (!sorted)
            {
                // Stable: whoever joined first stays first.
                var old = all.ToArray();
                all.Clear();
                all.AddRange(old.OrderBy(r => r.order));
                sorted = true;
            }
            return all;
        }
    }

    protected override void OnEnabled()
    {
        all.Add(this);
        sorted = false;
    }

    protected override void OnDisabled() => all.Remove(this);

    public abstract void Draw(View view);

    /// <summary>Draws its outline with a shader that lays it flat on the ground; whoever throws no shadow does nothing.</summary>
    public virtual void Cast(ShadowCaster caster) { }
}
