using Server;
using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Database.Managers;

namespace Tools.Economy.Rules;

/// <summary>A player always gets something for a reward, even when the same reward comes twice.</summary>
internal sealed class EmptyRewardValidator : EconomyValidator
{
    protected override void Check()
    {
        using var server = new GameServer(new MemoryStore(), economy: economy, records: DatabaseManager.instance.sharedMatches);
        var context = server.Begin(new Person());
        foreach (var reward in GetAll<Reward>())
            foreach (var belonging in reward)
                for (var time = 0; time < 2; time++)
                    Expect(context.Grant([belonging]).slots!.Length > 0, reward,
                        $"Players who get \"{belonging.name}\" a second time receive nothing");
    }
}
