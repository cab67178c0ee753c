using Server.Store;
using VL2.ServerApi;

namespace Server.Social;

/// <summary>A place where people talk, as one of them finds it.</summary>
/// <param name="name">See <see cref="ChatRoomName"/>.</param>
internal abstract class Conversation(string name)
{
    public readonly string name = name;

    /// <summary>Who hears what is said there.</summary>
    public abstract IEnumerable<long> listeners { get; }

    /// <summary>Why somebody can't say anything there now, if that is so: a reason of <see cref="ChatRefusal"/>.</summary>
    public virtual string? FindObstacle(long speaker) => null;

    /// <summary>Gives the line its number.</summary>
    /// <returns>False if it was said before.</returns>
    public abstract bool Add(ChatMsg line);

    /// <summary>The newest first.</summary>
    public abstract ChatMsg[] ReadLast(int most);
}

/// <summary>One whose lines are there after a restart.</summary>
internal abstract class LastingConversation(string name, IChatLines lines) : Conversation(name)
{
    public override bool Add(ChatMsg line) => lines.Add(line);

    public override ChatMsg[] ReadLast(int most) => lines.ReadLast(name, most);
}
