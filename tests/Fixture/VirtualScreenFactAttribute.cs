namespace Strikora.Tests;

/// <summary>A test that draws. Only a virtual screen draws the same everywhere; where there is none, it is skipped.</summary>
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
