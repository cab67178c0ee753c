namespace Server.Tests;

/// <summary>For tests that check the memory or the log of the whole process: no other tests run at the same time.</summary>
[CollectionDefinition(nameof(NonParallelTests), DisableParallelization = true)]
public sealed class NonParallelTests;
