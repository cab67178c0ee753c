namespace Server.Tests;

/// <summary>For tests that look at the memory or the log of the whole process: no other runs beside them.</summary>
[CollectionDefinition(nameof(Alone), DisableParallelization = true)]
public sealed class Alone;
