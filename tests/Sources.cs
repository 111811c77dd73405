namespace Strikora.Tests;

/// <summary>Paths in the repository, for tests that read source code or recordings.</summary>
static class Sources
{
    public static string Root { get; } = FindRoot();

    public static IEnumerable<string> GameSourceFiles =>
        Directory.EnumerateFiles(Path.Combine(Root, "src", "Game"), "*.cs", SearchOption.AllDirectories);

    static string FindRoot()
    {
        for (string? root = AppContext.BaseDirectory; root != null; root = Path.GetDirectoryName(root))
        {
            if (Directory.Exists(Path.Combine(root, "src", "Game")))
            {
                return root;
            }
        }
        throw new DirectoryNotFoundException("The tests run outside the repository.");
    }
}
