/*
 * Moves a whole server from a SQLite folder to Postgres. A first server fills the folder with a
 * player, a chat line, a league seat and a letter; after it is closed, a store imports the folder,
 * and a second server must find everything under the same ids. Finally the data is marked as
 * restored from a backup.
 */
using Cluster.Store;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.ServerApi;

namespace Server.Tests.Store;

[Trait("Store", "any")]
public sealed class SqliteImportTests
{
    private const string Secret = "0123456789abcdef0123456789abcdef";

    /// <summary>Players sign in as before, and find their data together with letters and messages from others.</summary>
    [DatabaseFact]
    public async Task PeopleComeAlongFromAFolderAndHearWhenTheyAreOlderAgain()
    {
        using var folder = new TestFolder();
        var token = "";
        using (var server = new GameServer(new SqliteStore(folder.path), records: SeededMatch.records))
        {
            var player = new Player(server, Secret);
            token = player.token;
            player.Call(Calls.Profile.SaveName, new ProfileNameTO { name = "Fox" });
            player.Do(Calls.Profile.SaveClientData, new BinDataTO { binData = "notes" });
            server.chat.Add(new() { room = "room", senderId = player.id, mark = 7, msg = "Ещё?", ts = 5 });
            server.contestStore.Join(week: 1, subject: 2, league: 3, places: 4,
                new(player.id, tokens: 5, since: 6, "Fox", avatar: 0, border: 0, rating: 8));
            // The letter comes from another player and is still unread, so it must be carried over
            // as well.
            await server.players.Change(new Player(server).id, null, person =>
            {
                person.letters.sent.Add(new(player.id, person.id, 1, nameof(Parcel), """{"from":"Bob"}"""));
                return Task.FromResult("");
            });
        }
        using var store = TestStore.Open(TestStore.database!, $"{Guid.NewGuid():N}");
        await store.Import(folder.path);
        // The store already has people, so a second import must fail instead of mixing or doubling
        // them.
        await Assert.ThrowsAsync<IOException>(() => store.Import(folder.path));

        using (var server = new GameServer(store, records: SeededMatch.records))
        {
            // The token from before still leads to the player, and so does the name.
            var id = (await server.players.Find(Key.OfToken(token)))!.Value;
            Assert.Equal(id, (await server.players.Find(Key.OfName("Fox")))!.Value);
            Assert.Equal((1, "notes"), (await server.players.CountLetters(id), await store.ReadMemory(id)));
            Assert.Equal("Ещё?", Assert.Single(server.chat.ReadLast("room", 9)).msg);
            Assert.Equal(5, Assert.Single(server.contestStore.Read(new(1, 2, 3, 0))).tokens);
            var before = (await server.players.Read(id))!.version;

            await store.SetRestored();
            var person = (await server.players.Read(id))!;
            // The version must jump by more than 1000, far beyond the step of a usual change, and
            // restoredFrom tells that the player has become older.
            Assert.True(person.version > before + 1000 && person.restoredFrom > 0);
        }
    }
}
