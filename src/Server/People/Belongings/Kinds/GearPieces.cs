using Server.Economy;
using VL2.Database;
using VL2.ServerApi;
using Rarity = Server.Economy.Gear.Rarity;

namespace Server.People;

/// <summary>Random pieces of gear, with the same chances as in a toolbox.</summary>
public sealed class GearPieces : Belonging
{
    internal override int maxCount => 1000; // limited, since the pieces are chosen one by one

    public override CargoTO Show(int hero = 0) => GiftKinds.Make(GiftType.HeroInventoryItem, 0, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero) => Draw(grant, count, rarity => rarity.toolboxPercent);

    /// <param name="getPercent">The chance of each rarity.</param>
    internal static void Draw(RewardGrant grant, int count, Func<Rarity, float> getPercent)
    {
        for (var i = 0; i < count; i++)
        {
            var piece = Draw(grant.context, getPercent);
            grant.context.Store(piece.clientId);
            grant.AddToAnswer(GiftType.HeroInventoryItem, piece.clientId);
        }
    }

    private static HeroInventoryItemInfo Draw(CallContext context, Func<Rarity, float> getPercent)
    {
        var rarity = DrawRarity(context, getPercent);
        return context.chance.Draw([.. context.server.records.gear.all.Where(piece => piece.rarity == rarity)], piece => piece.weight);
    }

    private static HeroInventoryItemRarity DrawRarity(CallContext context, Func<Rarity, float> getPercent)
    {
        var percent = context.chance.NextSingle() * 100;
        foreach (var row in context.economy.gear.rarities)
        {
            percent -= getPercent(row);
            if (percent < 0) return row.rarity;
        }
        return context.economy.gear.rarities[0].rarity; // the chances can add up to slightly less than 100%
    }
}
