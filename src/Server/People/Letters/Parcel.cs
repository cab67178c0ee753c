using Server.Economy;

namespace Server.People;

/// <summary>A reward from somebody. The receiver is told whom it comes from.</summary>
public sealed class Parcel : Letter
{
    /// <summary>The sender's name.</summary>
    public string? from;
    public Reward reward = new();

    public override void Open(CallContext context)
    {
        var drop = context.Grant(reward);
        drop.from = from;
        context.person.news.drops.Add(drop);
    }
}
