using Server.Economy;
using Server.People;
using VL2.Rewards;

namespace Tools.Economy.Rules;

/// <summary>Everything that the economy can give has a name and a picture in the game.</summary>
internal sealed class RewardDisplayValidator : EconomyValidator
{
    protected override void Check()
    {
        foreach (var reward in GetAll<Reward>())
            foreach (var cargo in Cargoes.Of(reward))
                Expect(GameResourcesManager.Get(cargo).type != GiftType.None, reward,
                    $"content/data/resources lacks a record for {(GiftType)cargo.type}");
    }
}
