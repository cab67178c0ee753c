using VL2.Database;
using VL2.Online;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>
/// A hero's deck for online matches and the campaign. It is stored on the server. The hero can use their default cards even if the player doesn't own
/// them.
/// </summary>
public sealed class PlayerDeck(HeroInfo hero) : Deck(hero)
{
    private static LocalProfile profile => SocialUtils.player;

    /// <summary>Returns a text that identifies the leader and their cards. Rooms compare it to notice changes.</summary>
    public static string DescribeLeader()
    {
        var hero = HeroesManager.instance.leader;
        var deck = new PlayerDeck(hero);
        return string.Join(' ', Enumerable.Range(0, Slots).Select(slot => deck[slot]?.clientId).Prepend(hero.clientId));
    }

    public override DeckCard? this[int slot] => PendingDeckChanges.instance.Find(hero, slot)
        ?? (slot == TalentSlot ? DeckCard.Of(skills.talent) : DeckCard.Of(skills.GetCard(slot)));

    public override bool canChange => HeroesManager.HasJoined(hero);

    /// <summary>Whether the slot is unlocked. While the player is in an online room, all slots are.</summary>
    public override bool IsOpen(int slot) => UnlockedSlots.Has(slot) || CustomGameManager.IsInRoom();

    /// <summary>The hero's skills. A hero who hasn't joined has their default ones.</summary>
    private ProfileHeroSkills skills => profile.GetHeroItem(hero.clientId)?.skills ?? new(profile.skills, new(), hero);

    public override CardState GetState(DeckCard card)
    {
        if (card.rarity == null) return default;
        if (profile.skills.GetSkillById(card.clientId) is not { } owned) return card.IsOwnOf(hero) ? new(level: 1) : CardState.Of(null);
        return CardState.Of(owned) with
        {
            copies = owned.nextLevel is { } next ? MathF.Min(1, (float)owned.cards / next.cards) : 0,
            isOnSale = BuyCopiesComponent.FindOffer(owned) != null,
            isWanted = profile.quests.GetQuestForSkill(card.clientId) != null,
        };
    }

    public override ImprovedSkill? FindImproved(DeckCard card) => profile.GetHeroItem(hero.clientId) is { } own
        ? new(own, card, Enumerable.Range(0, Slots).FirstOrDefault(slot => FindChoices(slot).Contains(card))) : null;

    public override void See(DeckCard card) => profile.skills.See(card.clientId, profile.binDataRaw);

    public override void Put(DeckCard card, int slot) => PendingDeckChanges.instance.Add(hero, slot, card);
}
