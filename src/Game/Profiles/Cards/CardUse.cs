using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Gameplay.Modules;

namespace VL2.Profiles;

/// <summary>Says what a card means for the player now, and in the same words wherever they win it or could win it.</summary>
public static class CardUse
{
    private static LocalProfile player => SocialUtils.player;

    /// <summary>Says all of it below what the card does.</summary>
    public static string Describe(DeckCard card)
        => string.Join('\n', new[] { card.ownSkill.Describe(), DescribePlace(card), DescribeCopies(card) }.Where(line => line != ""));

    /// <summary>Says for which slot something is, and what opens that.</summary>
    public static string DescribeSlot(int slot, bool isOpen)
        => isOpen ? Localization.Get("Deck|ForSlot", slot + 1) : Localization.Get("Deck|ForLater", slot + 1, OpenSlots.CountVictoriesTo(slot));

    /// <summary>Says whether the leader takes the card along or can do so, or what opens its slot; nothing of a card that fits none.</summary>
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

    /// <summary>Says what the player's copies of the card are for; nothing if they have none, or need no more.</summary>
    public static string DescribeCopies(DeckCard card)
        => player.skills.GetSkillById(card.clientId) is { cards: > 0, nextLevel: { } next } own
            ? Localization.Get("Deck|ToImprove", own.cards, next.cards) : "";

    /// <summary>Says what to do with a card of which more has come; nothing if there is nothing to do yet.</summary>
    public static string DescribeNext(DeckCard card)
    {
        if (!Array.Exists(FindSlots(card), OpenSlots.Has)) return DescribePlace(card);
        return player.skills.GetSkillById(card.clientId)?.IsUpgradeAvailable(player) == true ? Localization.Get("Deck|CanImprove") : "";
    }

    /// <summary>
    /// The hero of the player who always has the card with them; null if nobody does. No other hero can take it along before the player has it, too.
    /// </summary>
    public static HeroInfo? FindOwner(DeckCard card)
        => HeroesManager.GetItems().FirstOrDefault(hero => HeroesManager.HasJoined(hero) && card.IsOwnOf(hero));

    /// <summary>Says for whom a card is new that the player has just got: a hero may always have fought with it.</summary>
    public static LocalizationKey DescribeNews(DeckCard card) => FindOwner(card) == null ? "Reveal|New" : "Reveal|NewForAll";

    /// <summary>The slots that the card fits in the leader's deck.</summary>
    private static int[] FindSlots(DeckCard card)
    {
        var talent = player.GetHeroItem(HeroesManager.instance.leader.clientId)?.skills.talent;
        var fitting = SkillsManager.GetSkill(card.clientId)?.allowedSlot ?? SkillSlotType.None;
        return [.. Enumerable.Range(0, SkillsModule.TalentSlot).Where(slot => (fitting & talent.GetSlotType(slot)) != 0)];
    }
}
