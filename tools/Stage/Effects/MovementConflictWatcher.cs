using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Finds elements that one piece of code moves and another moves back within the same frame, so that the movement never
/// shows.
/// </summary>
sealed class MovementConflictWatcher : EffectWatcher, IDisposable
{
    /// <summary>Frames in a row in which a movement must be undone before it is reported.</summary>
    const int MinConflictFrames = 6;

    /// <summary>The watched values of an element, each with its smallest visible change in its own unit.</summary>
    static readonly (string Name, float Step)[] watchedValues =
    [
        ("position", 1),
        ("position", 1),
        ("size", .004f),
        ("size", .004f),
        ("rotation", .3f),
        ("opacity", .02f),
    ];

    /// <summary>The values that were set on each element in the last frame.</summary>
    Dictionary<Element, ElementChanges> lastChanges = [];
    Dictionary<Element, ElementChanges> currentChanges = [];

    public MovementConflictWatcher() => Element.LayoutChanged += RecordChange;

    public void Dispose() => Element.LayoutChanged -= RecordChange;

    public override void Look()
    {
        foreach (var (element, course) in currentChanges)
        {
            for (int i = 0; i < watchedValues.Length; i++)
            {
                if (course.HasConflict(i) && element is { Visible: true, Scale.X: > 0, Opacity: > 0 })
                {
                    Report(
                        $"{ReportNames.PathOf(element)}: its {watchedValues[i].Name} is changed and changed back in the same frame"
                    );
                }
            }
            course.BeginFrame();
        }
        (lastChanges, currentChanges) = (currentChanges, lastChanges);
        currentChanges.Clear();
    }

    void RecordChange(Element element)
    {
        if (!currentChanges.TryGetValue(element, out var course))
        {
            currentChanges[element] = course = lastChanges.GetValueOrDefault(element) ?? new();
        }
        course.Record(element);
    }

    sealed class ElementChanges
    {
        readonly ValueChanges[] valueChanges = new ValueChanges[watchedValues.Length];

        public void Record(Element element)
        {
            ReadOnlySpan<float> values =
            [
                element.Position.X,
                element.Position.Y,
                element.Scale.X,
                element.Scale.Y,
                element.Rotation,
                element.Alpha,
            ];
            for (int i = 0; i < values.Length; i++)
            {
                ref var track = ref valueChanges[i];
                if (values[i] != track.CurrentValue)
                {
                    track.OverwrittenValue = track.ChangeCount++ > 0 ? track.CurrentValue : values[i];
                    track.CurrentValue = values[i];
                }
            }
        }

        /// <summary>
        /// Whether the value has now been changed and changed back for `MinConflictFrames` frames in a row.
        /// </summary>
        public bool HasConflict(int valueIndex)
        {
            ref var track = ref valueChanges[valueIndex];
            float step = watchedValues[valueIndex].Step;
            bool isLost =
                track.ChangeCount > 1
                && MathF.Abs(track.OverwrittenValue - track.CurrentValue) > step
                && MathF.Abs(track.OverwrittenValue - track.OverwrittenValueInLastFrame) > step / 4
                && MathF.Abs(track.CurrentValue - track.DrawnValue) < step / 4;
            track.ConflictFrames = isLost ? track.ConflictFrames + 1 : 0;
            return track.ConflictFrames == MinConflictFrames;
        }

        public void BeginFrame()
        {
            for (int i = 0; i < valueChanges.Length; i++)
            {
                ref var track = ref valueChanges[i];
                track.DrawnValue = track.CurrentValue;
                track.OverwrittenValueInLastFrame = track.OverwrittenValue;
                track.ChangeCount = 0;
            }
        }
    }

    struct ValueChanges
    {
        public float CurrentValue;
        public float DrawnValue;
        public float OverwrittenValue;
        public float OverwrittenValueInLastFrame;
        public int ChangeCount;
        public int ConflictFrames;
    }
}
