using VL2.ServerApi;

namespace Server.Store;

/// <summary>The last lines of all conversations that outlast the server.</summary>
public interface IChatLines
{
    /// <summary>How many lines of each conversation are kept.</summary>
    internal const int Kept = 100;

    /// <summary>How many conversations are found at once.</summary>
    internal const int MostFound = 100;

    /// <summary>Gives the line its number. A line that the sender has said before keeps its number and its time.</summary>
    /// <returns>Whether it is new.</returns>
    bool Add(ChatMsg line);

    /// <summary>The last lines of a conversation, the newest first.</summary>
    ChatMsg[] ReadLast(string room, int most);

    /// <summary>The private conversations of somebody where anybody has said something last, the latest first.</summary>
    string[] FindPrivate(long person);

    /// <summary>Deletes what somebody has said who has left.</summary>
    void Forget(long person);
}
