namespace Engine.Drawing;

/// <summary>The base of components that cameras draw. Its graphics resources are created at its first draw.</summary>
public abstract class Renderer : Component
{
    /// <summary>By their order; within one, whoever joined first stands first.</summary>
    static readonly List<Renderer> all = [];
    int order;

    /// <summary>Low numbers are drawn first. What hides much goes early, what one sees through goes late.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value)
            {
                return;
            }
            bool joined = all.Remove(this);
            order = value;
            if (joined)
            {
                Join();
            }
        }
    }

    /// <summary>All it needs is on the graphics card.</summary>
    internal bool WasDrawn { get; set; }

    /// <summary>Among those of the same order the farthest is drawn first.</summary>
    public virtual bool IsSeeThrough => false;

    internal static IReadOnlyList<Renderer> All => all;

    protected override void OnEnabled() => Join();

    void Join()
    {
        int i = all.Count;
        while (i > 0 && all[i - 1].order > order)
        {
            i--;
        }
        all.Insert(i, this);
    }

    protected override void OnDisabled() => all.Remove(this);

    public abstract void Draw(View view);

    /// <summary>Draws its outline with a shader that lays it flat on the ground; whoever throws no shadow does nothing.</summary>
    public virtual void Cast(ShadowCaster caster) { }
}
