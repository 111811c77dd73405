// The engine's world is one for the whole process.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
