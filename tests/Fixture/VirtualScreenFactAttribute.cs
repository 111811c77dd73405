namespace Strikora.Tests;

/// <summary>
/// Marks a test that draws. It uses a virtual screen, which gives the same picture on every computer, and is skipped where
/// xvfb-run is missing.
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
