/*
 * Checks single pieces of gear, and the kinds that group them. GearValidator needs only the piece
 * itself, while GearKindValidator compares all pieces of a group in the database, after the checks
 * of levels that it inherits.
 */
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Content.Rules;

internal sealed class GearValidator : RecordValidator<HeroInventoryItemInfo>
{
    protected override void Check(HeroInventoryItemInfo item)
    {
        ExpectTitleAndIcon(item);
        Expect(!item.GetDescription().IsNone(), "description", "The description is missing: each piece of gear needs one");
        Expect(item.itemType != HeroInventoryItemType.None, "itemType", "The type of the piece is missing");
        Expect(item.GetScheme(0).cells.Length > 0, "schemes", "It needs a shape to lie in a bag");
    }
}

internal sealed class GearKindValidator()
    : TreeSkillValidator<HeroInventoryCustomRulesInfo>("customRules", kind => [.. kind.customRules.Select(star => star.rules)])
{
    public override bool needsGame => true;

    protected override void Check(HeroInventoryCustomRulesInfo kind)
    {
        base.Check(kind);
        // Pieces with a weight of 0, such as the heroes' own, don't count as members of a kind.
        var pieces = DatabaseManager.GetFiltered<HeroInventoryItemInfo>().Where(item => item.group == kind.group && item.weight > 0).ToArray();
        // Comparing sorted lists finds missing and duplicate rarities alike.
        Expect(pieces.Select(item => item.rarity).Order().SequenceEqual(Enum.GetValues<HeroInventoryItemRarity>()), "clientId",
            "A kind has one piece in each rarity");
        // The shapes are compared as text, so the same cells in another order count as a different
        // shape.
        Expect(pieces.Select(item => string.Join(' ', item.GetScheme(0).cells)).Distinct().Count() <= 1, "clientId",
            "A merged piece takes the place of the old one, so all of a kind need the same shape");
    }
}
