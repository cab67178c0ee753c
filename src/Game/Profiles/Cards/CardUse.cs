using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Profiles;

/// <summary>Describes how the player can use a card. Pages that offer a card use the same texts as pages that show a card just won.</summary>
public static class CardUse
{
    private static LocalProfile player => SocialUtils.player;

    /// <summary>Returns the whole text: what the card does, its slot and the player's copies.</summary>
    public static string Describe(DeckCard card)
        => string.Join('\n', new[] { card.ownSkill.Describe(), DescribePlace(card), DescribeCopies(card) }.Where(line => line != ""));

    /// <summary>Returns a text that says for which slot a card is. If the slot is locked, the text also says how to unlock it.</summary>
    public static string DescribeSlot(int slot, bool isOpen)
        => isOpen ? Localization.Get("Deck|ForSlot", slot + 1) : Localization.Get("Deck|ForLater", slot + 1, OpenSlots.CountVictoriesTo(slot));

    /// <summary>
    /// Returns a text that says whether the leading hero uses the card or could use it. If the card's slots are locked, the text says how to unlock
    /// one. Empty if the card fits no slot.
    /// </summary>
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

    /// <summary>
    /// Returns a text that says how many copies the player has and needs for the next level. Empty if they have no copies or the card is at its last
    /// level.
    /// </summary>
    public static string DescribeCopies(DeckCard card)
        => player.skills.GetSkillById(card.clientId) is { cards: > 0, nextLevel: { } next } own
            ? Localization.Get("Deck|ToImprove", own.cards, next.cards) : "";

    /// <summary>
    /// Returns a text that says what the player can do with new copies of a card: unlock a slot for it, or raise its level. Empty if there is nothing
    /// to do.
    /// </summary>
    public static string DescribeNext(DeckCard card)
    {
        if (!Array.Exists(FindSlots(card), OpenSlots.Has)) return DescribePlace(card);
        return player.skills.GetSkillById(card.clientId)?.IsUpgradeAvailable(player) == true ? Localization.Get("Deck|CanImprove") : "";
    }

    /// <summary>
    /// Returns the player's hero who has this card by default; null if there is none. Other heroes can use the card only once the player owns it.
    /// </summary>
    public static HeroInfo? FindOwner(DeckCard card)
        => HeroesManager.GetItems().FirstOrDefault(hero => HeroesManager.HasJoined(hero) && card.IsOwnOf(hero));

    /// <summary>
    /// Returns the text for a card that the player has just received. If one of their heroes has the card by default, it is new only for the other
    /// heroes.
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
