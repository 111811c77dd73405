using BenchmarkDotNet.Running;
using Strikora.Bench;

// dotnet run --project bench -c Release -- --filter '*'      measures speed and memory
// dotnet run --project bench -c Release -- damage [FILES]    damages save files in many ways
// dotnet run --project bench -c Release -- flips             flips every bit of every save file
// dotnet run --project bench -c Release -- kills [TIMES]     kills the game while it saves
Strikora.Content.GameRegistration.Register();
if (SaveStress.Run(args) is { } result)
{
    return result;
}
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;
