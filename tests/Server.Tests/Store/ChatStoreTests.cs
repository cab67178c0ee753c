using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Store;

public sealed class ChatStoreTests
{
    private const int Ann = 1, Bob = 2, Cat = 3;

    [Fact]
    public void OldestLinesAreDeletedWhenTheStoreIsFull()
    {
        using var folder = new TestFolder();
        using var store = new ChatStore(folder["chat.db"], maxBytes: 200_000);
        var last = 0;
        for (var i = 0; i < 1000; i++)
        {
            Say(store, Ann, Bob, i);
            var count = store.ReadLast(ChatRoomName.OfPair(Ann, Bob), 1000).Length;
            Assert.InRange(count, last - 50, last + 1); // never many at once
            last = count;
        }
        Assert.InRange(last, 200, 600);
    }

    /// <summary>This limit applies even if there is enough space, so that nobody comes close to filling it.</summary>
    [Fact]
    public void StoredChatLinesPerPlayerAreLimited()
    {
        using var store = new ChatStore(":memory:", mostOfOne: 100);
        Say(store, Ann, Cat, 0);
        for (var i = 0; i < 300; i++) Say(store, Cat, friend: i < 250 ? Bob : Ann, i);
        Assert.Equal((51, 51), (Count(Bob), Count(Ann)));

        int Count(long friend) => store.ReadLast(ChatRoomName.OfPair(Cat, friend), 1000).Length;
    }

    private static void Say(ChatStore store, long person, long friend, int mark) => store.Add(new()
    {
        room = ChatRoomName.OfPair(person, friend), senderId = person, mark = mark, msg = new string('x', ChatMsg.LongestText),
    });
}
