using BenchmarkDotNet.Running;
using Strikora.Bench;

// dotnet run --project bench -c Release -- --filter '*'      how long things take
// dotnet run --project bench -c Release -- damage [FILES]    save files in every state of decay
// dotnet run --project bench -c Release -- flips             every bit of every save file
// dotnet run --project bench -c Release -- kills [TIMES]     the game ends while it saves
Strikora.Content.Registration.Register();
if (SaveStress.Run(args) is { } result)
{
    return result;
}
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
return 0;
