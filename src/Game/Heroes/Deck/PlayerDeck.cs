using VL2.Accounts;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>
/// The deck that the server keeps, for matches with others. A hero always has their own cards: those that the player doesn't have yet are lent.
/// </summary>
public sealed class PlayerDeck(HeroInfo hero) : Deck(hero)
{
    /// <summary>What was chosen for a slot and is still on its way to the server. Others wait, so that the last choice is the one that stays.</summary>
    private readonly List<(int slot, DeckCard card, Action onEnd)> wishes = [];

    private static LocalProfile profile => SocialUtils.player;

    public override DeckCard? this[int slot] => wishes.FindLast(wish => wish.slot == slot).card
        ?? (slot == TalentSlot ? DeckCard.Of(skills.talent) : DeckCard.Of(skills.GetCard(slot)));

    public override bool canChange => HeroesManager.HasJoined(hero);

    /// <summary>Whoever hasn't joined the player comes as they are.</summary>
    private ProfileHeroSkills skills => profile.GetHeroItem(hero.clientId)?.skills ?? new(profile.skills, new(), hero);

    public override CardState GetState(DeckCard card)
    {
        if (card.rarity == null) return default;
        var state = CardState.Of(profile.skills.GetSkillById(card.clientId));
        return state.isMissing && IsOwn(card) ? new(level: 1) : state;
    }

    public override void Put(DeckCard card, int slot, Action onEnd)
    {
        wishes.Add((slot, card, onEnd));
        if (wishes.Count == 1) TellNext();
    }

    private bool IsOwn(DeckCard card) => Array.Exists(hero.startSkills, own => own.clientId == card.clientId);

    private void TellNext()
    {
        var (slot, card, onEnd) = wishes[0];
        var own = profile.GetHeroItem(hero.clientId)!;
        if (slot == TalentSlot) Ask<HeroSkillsSelectedTO>(answer => profile.TalentEquip(own, Array.IndexOf(FindChoices(slot), card), answer));
        else if (card.clientId == hero.startSkills.ElementAtOrDefault(slot)?.clientId) Ask<ModelTO>(answer => profile.SkillUnequip(own, slot, answer));
        else Ask<ModelTO>(answer => profile.SkillEquip(own, profile.skills.GetSkillById(card.clientId)!, slot, answer));

        // the profile itself asks for what has changed
        void Ask<T>(Action<Action<ResponseData<T>>> change)
            => new Claim<T>(source: null) { request = change, touched = ProfileRequestMask.None, isQuiet = true }.Start(_ =>
            {
                wishes.RemoveAt(0);
                onEnd();
                if (wishes.Count > 0) TellNext();
            });
    }
}
