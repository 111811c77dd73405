namespace Strikora.Tests;

/// <summary>
/// Marks a test that draws. It needs a virtual screen, since only that draws the same on every computer, and is skipped
/// where xvfb-run is missing.
/// </summary>
sealed class VirtualScreenFactAttribute : FactAttribute
{
    public VirtualScreenFactAttribute()
    {
        string[] folders = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator);
        if (!folders.Any(folder => File.Exists(Path.Combine(folder, "xvfb-run"))))
        {
            Skip = "It needs xvfb-run.";
        }
    }
}
