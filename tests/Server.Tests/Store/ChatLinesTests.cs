using Server.Store;
using VL2.ServerApi;

namespace Server.Tests.Store;

public sealed class ChatLinesTests
{
    private const int Ann = 1, Bob = 2, Cat = 3;

    /// <summary>Whoever has many friends could fill the disk with what they say to each of them.</summary>
    [Fact]
    public void WhoeverSaysMostLosesTheirOldestLinesWhenThereIsNoRoom()
    {
        using var folder = new TestFolder();
        using var lines = new ChatLines(folder["chat.db"], mostBytes: 200_000);
        Say(Ann, Bob, 0);
        for (var i = 0; i < 1000; i++) Say(Cat, friend: 10 + i / 50, i);
        Assert.Single(lines.ReadLast(ChatRoomName.OfPair(Ann, Bob), 10));
        Assert.Empty(lines.ReadLast(ChatRoomName.OfPair(Cat, 10), 10));
        Assert.Equal(50, lines.ReadLast(ChatRoomName.OfPair(Cat, 29), 100).Length);

        void Say(long person, long friend, int mark) => lines.Add(new()
        {
            room = ChatRoomName.OfPair(person, friend), senderId = person, mark = mark, msg = new string('x', ChatMsg.LongestText),
        });
    }
}
