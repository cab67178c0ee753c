using Server.Economy;
using Server.People;
using VL2.Database.Managers;
using VL2.Rewards;

namespace Tools.Economy.Rules;

/// <summary>Whatever the economy gives, the game has a name and a picture for it.</summary>
internal sealed class ShownRule : EconomyRule
{
    /// <summary>Each of these has a record of its own.</summary>
    private static readonly GiftType[] known = [GiftType.Hero, GiftType.Card, GiftType.Chest, GiftType.Avatar, GiftType.Border, GiftType.Trophy];

    protected override void Check()
    {
        DatabaseManager.LoadIfNeeded();
        foreach (var reward in GetAll<Reward>())
            foreach (var cargo in Cargoes.Of(economy, reward))
            {
                var (type, id, resource) = ((GiftType)cargo.type, CraftManager.GetGiftId(cargo), GameResourcesManager.Get(cargo));
                Expect(resource.type != GiftType.None, reward, $"content/data/resources lacks a record for {type}");
                Expect(resource.subject != null || id == 0 || !known.Contains(type), reward, $"There is no {type} {id}");
            }
    }
}
