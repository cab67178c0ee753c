using Server.Economy;
using Server.People;
using VL2.Rewards;

namespace Tools.Economy.Rules;

/// <summary>Whatever the economy gives, the game has a name and a picture for it.</summary>
internal sealed class ShownRule : EconomyRule
{
    protected override void Check()
    {
        foreach (var reward in GetAll<Reward>())
            foreach (var cargo in Cargoes.Of(reward))
                Expect(GameResourcesManager.Get(cargo).type != GiftType.None, reward,
                    $"content/data/resources lacks a record for {(GiftType)cargo.type}");
    }
}
