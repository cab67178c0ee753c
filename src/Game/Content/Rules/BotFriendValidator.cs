using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>All gear of a bot friend must fit into the bag of their hero.</summary>
internal sealed class BotFriendValidator : RecordValidator<BotFriendInfo>
{
    public override bool isWarning => true;

    protected override void Check(BotFriendInfo botFriend)
    {
        var pieces = botFriend.gear.Select(piece => piece.item).OfType<HeroInventoryItemInfo>();
        var bag = new GearCatalog(pieces, [], _ => null).Open(botFriend.heroInfo, botFriend.worn, []);
        Expect(bag.items.Count(item => !item.isPermanent) == botFriend.gear.Length, "gear", "Something doesn't fit into the bag beside the rest");
    }
}
