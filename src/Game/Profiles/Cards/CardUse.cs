using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Profiles;

/// <summary>Describes how the player can use a card, in the same words wherever they win it or could win it.</summary>
public static class CardUse
{
    private static LocalProfile player => SocialUtils.player;

    /// <summary>Returns the whole text: what the card does, its slot and the player's copies.</summary>
    public static string Describe(DeckCard card)
        => string.Join('\n', new[] { card.ownSkill.Describe(), DescribePlace(card), DescribeCopies(card) }.Where(line => line != ""));

    /// <summary>Returns for which slot something is, and how the slot is unlocked.</summary>
    public static string DescribeSlot(int slot, bool isOpen)
        => isOpen ? Localization.Get("Deck|ForSlot", slot + 1) : Localization.Get("Deck|ForLater", slot + 1, OpenSlots.CountVictoriesTo(slot));

    /// <summary>Returns whether the leading hero uses the card or could do so, or how its slot is unlocked. Empty if it fits no slot.</summary>
    public static string DescribePlace(DeckCard card)
    {
        var slots = FindSlots(card);
        if (slots.Length == 0) return "";
        var open = Array.FindAll(slots, OpenSlots.Has);
        if (open.Length == 0) return Localization.Get("Deck|CardLater", OpenSlots.CountVictoriesTo(slots[0]));
        var leader = HeroesManager.instance.leader;
        if (Array.Exists(open, slot => player.GetHeroItem(leader.clientId)?.skills.GetCard(slot)?.clientId == card.clientId))
            return Localization.Get("Deck|TakenBy", leader.GetTitle());
        var hasCard = player.skills.GetSkillById(card.clientId) != null;
        return hasCard ? Localization.Get("Deck|CanTake", open[0] + 1) : DescribeSlot(open[0], isOpen: true);
    }

    /// <summary>Returns what the player's copies of the card are for. Empty if they have none or need no more.</summary>
    public static string DescribeCopies(DeckCard card)
        => player.skills.GetSkillById(card.clientId) is { cards: > 0, nextLevel: { } next } own
            ? Localization.Get("Deck|ToImprove", own.cards, next.cards) : "";

    /// <summary>Returns what the player can do with new copies of a card. Empty if there is nothing yet.</summary>
    public static string DescribeNext(DeckCard card)
    {
        if (!Array.Exists(FindSlots(card), OpenSlots.Has)) return DescribePlace(card);
        return player.skills.GetSkillById(card.clientId)?.IsUpgradeAvailable(player) == true ? Localization.Get("Deck|CanImprove") : "";
    }

    /// <summary>
    /// The player's hero who has this card by default; null if there is none. Other heroes can use it only once the player owns it.
    /// </summary>
    public static HeroInfo? FindOwner(DeckCard card)
        => HeroesManager.GetItems().FirstOrDefault(hero => HeroesManager.HasJoined(hero) && card.IsOwnOf(hero));

    /// <summary>
    /// Returns the text for a card that the player has just received. If one of their heroes already has it by default, it is new only for the
    /// others.
    /// </summary>
    public static LocalizationKey DescribeNews(DeckCard card) => FindOwner(card) == null ? "Reveal|New" : "Reveal|NewForAll";

    /// <summary>The slots of the leading hero that the card fits.</summary>
    private static int[] FindSlots(DeckCard card)
    {
        var talent = player.GetHeroItem(HeroesManager.instance.leader.clientId)?.skills.talent;
        var fitting = SkillsManager.GetSkill(card.clientId)?.allowedSlot ?? SkillSlotType.None;
        return [.. Enumerable.Range(0, SkillsModule.TalentSlot).Where(slot => (fitting & talent.GetSlotType(slot)) != 0)];
    }
}
