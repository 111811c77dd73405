namespace Strikora.Tests;

/// <summary>
/// Marks a test that draws. Only a virtual screen draws the same on every computer. Where xvfb-run is missing, the test
/// is skipped.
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
