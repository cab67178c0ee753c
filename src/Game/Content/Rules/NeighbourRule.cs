using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>The gear of a neighbour, a computer player with their own hero, has to fit into their bag. Pieces that don't fit are ignored.</summary>
internal sealed class NeighbourRule : RecordRule<BotFriendInfo>
{
    public override bool gameCopes => true;

    protected override void Check(BotFriendInfo neighbour)
    {
        var pieces = neighbour.gear.Select(piece => piece.item).OfType<HeroInventoryItemInfo>();
        var bag = new GearCatalog(pieces, [], _ => null).Open(neighbour.heroInfo, neighbour.worn, []);
        Expect(bag.items.Count(item => !item.isPermanent) == neighbour.gear.Length, "gear", "Something doesn't fit into the bag beside the rest");
    }
}
