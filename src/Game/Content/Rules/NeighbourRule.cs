using VL2.Database;

namespace VL2.Content.Rules;

internal sealed class NeighbourRule : RecordRule<BotFriendInfo>
{
    protected override void Check(BotFriendInfo neighbour)
    {
        var pieces = neighbour.gear.Select(piece => piece.item).OfType<HeroInventoryItemInfo>();
        var bag = new GearCatalog(pieces, [], _ => null).Open(neighbour.heroInfo, neighbour.worn, []);
        Expect(bag.items.Count(item => !item.isPermanent) == neighbour.gear.Length, "gear", "Something doesn't fit into the bag beside the rest");
    }
}
