using System.Runtime.CompilerServices;

// The engine's world is one for the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Strikora.Tests.CleanSlate]

static class Settings
{
    /// <summary>No test may touch what a player has saved, or depend on the language of his system.</summary>
    [ModuleInitializer]
    internal static void LeaveThePlayerAlone()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        Strikora.Content.Registration.Register();
        LoggedErrors.Watch();
        Device.DataFolder = Directory.CreateTempSubdirectory("strikora-test-").FullName;
    }
}
