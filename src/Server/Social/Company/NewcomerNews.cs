using Server.People;

namespace Server.Social;

/// <summary>Somebody has come by the receiver's link, or stays.</summary>
public sealed class NewcomerNews : Letter
{
    /// <summary>More are forgotten, but for those who stay.</summary>
    private const int Most = 100;

    public long from;
    public bool stays;

    public override void Open(Turn turn)
    {
        var brought = turn.person.brought;
        if (brought.Find(friend => friend.id == from) is not { } newcomer)
        {
            if (brought.Count >= Most && brought.Find(friend => !friend.stays) is { } earliest) brought.Remove(earliest);
            brought.Add(newcomer = new() { id = from });
        }
        newcomer.stays |= stays;
        turn.Honour();
    }
}
