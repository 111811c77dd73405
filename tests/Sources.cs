namespace Strikora.Tests;

/// <summary>The source files, for tests that read the code.</summary>
static class Sources
{
    public static IEnumerable<string> OfGame =>
        Directory.EnumerateFiles(FindGameFolder(), "*.cs", SearchOption.AllDirectories);

    static string FindGameFolder()
    {
        for (string? root = AppContext.BaseDirectory; root != null; root = Path.GetDirectoryName(root))
        {
            if (Directory.Exists(Path.Combine(root, "src", "Game")))
            {
                return Path.Combine(root, "src", "Game");
            }
        }
        throw new DirectoryNotFoundException("The tests run outside the repository.");
    }
}
