using VL2.ServerApi;

namespace Server.Store;

/// <summary>Stores the last lines of chat rooms.</summary>
public interface IChatStore
{
    /// <summary>How many lines of each chat room are kept.</summary>
    internal const int MaxLinesPerRoom = 1000;

    /// <summary>
    /// How many lines of one player are kept in all chat rooms together. The limit for each chat room isn't enough, since a player can write to many
    /// friends.
    /// </summary>
    internal const int MaxLinesPerPlayer = 20_000;

    /// <summary>The limit for one player is only checked for the sender of every hundredth line, since counting takes a moment.</summary>
    internal const int CheckInterval = 100;

    /// <summary>The maximum number of private chats that <see cref="FindPrivate"/> returns.</summary>
    internal const int MaxFound = 100;

    /// <summary>
    /// Stores a line, and sets its number. If the sender's game sends it twice, it is stored once, and keeps its number and its time.
    /// </summary>
    /// <returns>Whether it is new.</returns>
    bool Add(ChatMsg line);

    /// <summary>The last lines of a chat room, the newest first.</summary>
    /// <param name="before">Only lines with lower numbers are returned.</param>
    ChatMsg[] ReadLast(string room, int max, long before = long.MaxValue);

    /// <summary>The names of a player's private chats, the one with the latest line first.</summary>
    string[] FindPrivate(long person);

    /// <summary>Deletes all lines that a player has written.</summary>
    void DeletePlayer(long person);
}
