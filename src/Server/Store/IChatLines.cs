using VL2.ServerApi;

namespace Server.Store;

/// <summary>The last lines of all conversations that outlast the server.</summary>
public interface IChatLines
{
    /// <summary>How many lines of each conversation are kept.</summary>
    internal const int Kept = 1000;

    /// <summary>
    /// How many lines of one person are kept in all conversations together. Else somebody could say a thousand to each of a thousand friends.
    /// </summary>
    internal const int KeptOfOne = 20_000;

    /// <summary>After how many lines it is looked whether somebody has more than that: to count them takes a moment.</summary>
    internal const int Census = 100;

    /// <summary>How many conversations are found at once.</summary>
    internal const int MostFound = 100;

    /// <summary>Gives the line its number. A line that the sender has said before keeps its number and its time.</summary>
    /// <returns>Whether it is new.</returns>
    bool Add(ChatMsg line);

    /// <summary>The last lines of a conversation, the newest first.</summary>
    /// <param name="before">The number of the line before which they were said.</param>
    ChatMsg[] ReadLast(string room, int most, long before = long.MaxValue);

    /// <summary>The private conversations of somebody where anybody has said something last, the latest first.</summary>
    string[] FindPrivate(long person);

    /// <summary>Deletes what somebody has said who has left.</summary>
    void Forget(long person);
}
