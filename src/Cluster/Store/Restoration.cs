using Server.People;
using Server.Store;

namespace Cluster.Store;

/// <summary>After a backup was put back, everybody is as they were then. Their games have heard of more, so they have to be told.</summary>
internal static class Restoration
{
    /// <summary>Before anybody comes.</summary>
    public static async Task SetRestored(this PostgresStore store)
    {
        foreach (var document in store.ReadPeople())
        {
            var person = PersonDocument.Read(document);
            if (person.keys.Count == 0) continue; // they have left
            person.SetRestored();
            await store.Write(Change.Of(person, [.. person.keys]));
        }
    }
}
