using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>All gear of a neighbour must fit into the bag of their hero.</summary>
internal sealed class NeighbourValidator : RecordValidator<BotFriendInfo>
{
    public override bool isWarning => true;

    protected override void Check(BotFriendInfo neighbour)
    {
        var pieces = neighbour.gear.Select(piece => piece.item).OfType<HeroInventoryItemInfo>();
        var bag = new GearCatalog(pieces, [], _ => null).Open(neighbour.heroInfo, neighbour.worn, []);
        Expect(bag.items.Count(item => !item.isPermanent) == neighbour.gear.Length, "gear", "Something doesn't fit into the bag beside the rest");
    }
}
