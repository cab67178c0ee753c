using VL2.Database;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>Changes to decks that the server hasn't confirmed yet. Pages already show the changed decks.</summary>
public sealed class PendingDeckChanges : BaseManager<PendingDeckChanges>
{
    private readonly List<(HeroInfo hero, int slot, DeckCard card)> waiting = [];

    /// <summary>Called once when no change waits for the server any more, even if it has refused some.</summary>
    private Action? followers;

    private static LocalProfile profile => SocialUtils.player;

    public DeckCard? Find(HeroInfo hero, int slot) => waiting.FindLast(change => change.hero.clientId == hero.clientId && change.slot == slot).card;

    public void Add(HeroInfo hero, int slot, DeckCard card)
    {
        waiting.Add((hero, slot, card));
        if (waiting.Count == 1) SendNext();
    }

    /// <summary>
    /// Runs an action when no change is waiting any more. Online matches need this, because they use the server's version of the deck.
    /// </summary>
    public void RunAfterLast(Action action)
    {
        followers += action;
        if (waiting.Count == 0) Follow();
    }

    private void SendNext()
    {
        var (hero, slot, card) = waiting[0];
        var own = profile.GetHeroItem(hero.clientId)!;
        if (slot == Deck.TalentSlot) Ask<HeroSkillsSelectedTO>(callback => profile.TalentEquip(own, FindTalent(hero, card), callback));
        else if (card.clientId == hero.startSkills.ElementAtOrDefault(slot)?.clientId)
            Ask<ModelTO>(callback => profile.SkillUnequip(own, slot, callback));
        else Ask<ModelTO>(callback => profile.SkillEquip(own, profile.skills.GetSkillById(card.clientId)?.id ?? card.clientId, slot, callback));

        void Ask<T>(Action<Action<ResponseData<T>>> change) => new Claim<T>(source: null) { request = change, isQuiet = true }.Start(_ => OnAnswer());
    }

    private void OnAnswer()
    {
        waiting.RemoveAt(0);
        profile.RaiseCallback(CallbackEventType.HeroesChanged); // shows the old card again if the server has refused or can't be reached
        if (waiting.Count > 0) SendNext();
        else Follow();
    }

    private static int FindTalent(HeroInfo hero, DeckCard card)
        => Array.FindIndex(hero.talentSkills ?? [], own => own.skill?.clientId == card.clientId);

    private void Follow()
    {
        var all = followers;
        followers = null;
        all?.Invoke();
    }
}
