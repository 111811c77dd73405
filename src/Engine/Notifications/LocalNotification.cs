namespace Engine.Notifications;

/// <summary>A notification that is shown later. Desktops ignore its lights and vibration.</summary>
public sealed record LocalNotification
{
    /// <summary>A new notification replaces the pending one with the same id.</summary>
    public required int Id { get; init; }
    public required TimeSpan Delay { get; init; }
    public string Title { get; init; } = "";
    public string Text { get; init; } = "";
    public string StatusBarText { get; init; } = "";
    public bool Sound { get; init; } = true;
    public bool Vibrate { get; init; } = true;

    /// <summary>Durations in milliseconds of the vibrations and pauses.</summary>
    public int[] VibrationPattern { get; init; } = [];
    public bool Light { get; init; }
    public Colour LightColour { get; init; } = Colour.White;
    public int LightOnMs { get; init; }
    public int LightOffMs { get; init; }
    public string SmallIcon { get; init; } = "";
    public Colour SmallIconColour { get; init; } = Colour.White;
    public string LargeIcon { get; init; } = "";
    public bool IsExactlyTimed { get; init; } = true;
    public bool Repeats { get; init; }
    public TimeSpan RepeatInterval { get; init; }
}
