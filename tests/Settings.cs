using System.Runtime.CompilerServices;

// The engine's world is one for the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Strikora.Tests.CleanSlate]

static class Settings
{
    /// <summary>No test may touch what a player has saved.</summary>
    [ModuleInitializer]
    internal static void UseOwnFolder()
    {
        Strikora.Content.Registration.Register();
        LoggedErrors.Watch();
        Device.DataFolder = Directory.CreateTempSubdirectory("strikora-test-").FullName;
    }
}
