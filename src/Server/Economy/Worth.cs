using Server.People;

namespace Server.Economy;

/// <summary>What things are worth in gold, for those who can't use them (any more). Kinds that aren't named always have a use.</summary>
public sealed class Worth : IKinds
{
    private readonly Dictionary<Type, int> kinds = [];

    Type IKinds.root => typeof(Belonging);

    /// <summary>For all of it, or only for some pieces.</summary>
    public int GetGold(Belonging some, int? count = null) => kinds.GetValueOrDefault(some.GetType()) * (count ?? some.count);

    /// <summary>What people get today: gold instead of things that aren't built yet. All else stays.</summary>
    public Reward Today(Reward reward)
    {
        if (reward.needs == null) return reward;
        var waiting = reward.Where(some => some.WaitsFor() == reward.needs).ToArray();
        var gold = new Gold { count = reward.CountOf<Gold>() + waiting.Sum(some => GetGold(some)) };
        return [gold, .. reward.Where(some => some is not Gold).Except(waiting)];
    }

    /// <summary>A number, for one piece.</summary>
    Type IKinds.GetForm(Type kind) => typeof(int);

    void IKinds.Add(Type kind, object gold) => kinds[kind] = (int)gold;
}
