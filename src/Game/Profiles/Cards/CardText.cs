using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Profiles;

/// <summary>Texts that explain how the player can use a card.</summary>
public static class CardText
{
    private static LocalProfile player => SocialUtils.player;

    /// <summary>Returns a text that says what the card does, into which slot it fits, and how many copies the player has.</summary>
    public static string Describe(DeckCard card)
        => string.Join('\n', new[] { card.ownSkill.Describe(), DescribePlace(card), DescribeCopies(card) }.Where(line => line != ""));

    /// <summary>
    /// Returns a text with the number of a card's slot. If the slot is locked, the text also says how many more victories unlock it.
    /// </summary>
    public static string DescribeSlot(int slot, bool isOpen)
        => isOpen ? Localization.Get("Deck|ForSlot", slot + 1) : Localization.Get("Deck|ForLater", slot + 1, UnlockedSlots.CountVictoriesTo(slot));

    /// <summary>
    /// Returns a text that says whether the leading hero uses the card, into which slot it fits, or how many more victories unlock that slot. Empty
    /// if the card fits no slot.
    /// </summary>
    public static string DescribePlace(DeckCard card)
    {
        var slots = FindSlots(card);
        if (slots.Length == 0) return "";
        var open = Array.FindAll(slots, UnlockedSlots.Has);
        if (open.Length == 0) return Localization.Get("Deck|CardLater", UnlockedSlots.CountVictoriesTo(slots[0]));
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
    /// Returns a text for more copies of a card that the player already has. It says how many more victories unlock a slot for the card, or that the
    /// player can raise its level. Empty if neither applies.
    /// </summary>
    public static string DescribeNext(DeckCard card)
    {
        if (!Array.Exists(FindSlots(card), UnlockedSlots.Has)) return DescribePlace(card);
        return player.skills.GetSkillById(card.clientId)?.IsUpgradeAvailable(player) == true ? Localization.Get("Deck|CanImprove") : "";
    }

    /// <summary>Returns the first of the player's heroes who has this card by default; null if none has it.</summary>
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
