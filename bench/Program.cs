using BenchmarkDotNet.Running;

// dotnet run --project bench -c Release -- --filter '*'
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
