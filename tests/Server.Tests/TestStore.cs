using Server.Store;

namespace Server.Tests;

/// <summary>Where tests keep people.</summary>
internal static class TestStore
{
    /// <summary>One that is needed only once.</summary>
    public static IStore Open() => new MemoryStore();

    /// <summary>One that can be opened again.</summary>
    public static IStore Open(TestFolder folder) => new SqliteStore(folder.path);
}
