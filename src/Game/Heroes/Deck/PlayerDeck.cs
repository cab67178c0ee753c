using Stage.Windows;
using VL2.Accounts;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Heroes;

/// <summary>What people at this machine take along with a hero: a card in each slot, and a talent in the last one.</summary>
public sealed class PlayerDeck(HeroInfo hero)
{
    public const int TalentSlot = SkillsModule.TalentSlot, Slots = TalentSlot + 1;

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>None that the hero hasn't.</summary>
    public DeckCard? this[int slot] => slot == TalentSlot ? DeckCard.Of(skills.talent) : DeckCard.Of(skills.GetCard(slot));

    /// <summary>Whoever hasn't joined the player comes as they are.</summary>
    private ProfileHeroSkills skills => profile.GetHeroItem(hero.clientId)?.skills ?? new(profile.skills, new(), hero);

    /// <summary>All that could lie in a slot.</summary>
    public DeckCard[] FindChoices(int slot) => slot == TalentSlot
        ? [.. (hero.talentSkills ?? []).Select(own => DeckCard.Of(own.skill)).OfType<DeckCard>()]
        : [.. SkillsManager.GetAllSkills(skills.GetSlotType(slot)).Select(DeckCard.Of).OfType<DeckCard>()];

    /// <summary>As matches know it.</summary>
    public Matching.HeroChoice ToChoice() => new()
    {
        clientId = hero.clientId,
        skills = skills.BuildBattleSkills(),
        talent = new(skills.talent?.clientId ?? 0, level: 1),
    };

    /// <summary>Lets something take the place of what lies in a slot, as soon as the server agrees.</summary>
    public void Put(DeckCard card, int slot, WindowComponent source)
    {
        var own = profile.GetHeroItem(hero.clientId)!;
        if (slot == TalentSlot) Ask<HeroSkillsSelectedTO>(answer => profile.TalentEquip(own, Array.IndexOf(FindChoices(slot), card), answer));
        else if (card.clientId == hero.startSkills.ElementAtOrDefault(slot)?.clientId) Ask<ModelTO>(answer => profile.SkillUnequip(own, slot, answer));
        else if (profile.skills.GetSkillById(card.clientId) is { } skill) Ask<ModelTO>(answer => profile.SkillEquip(own, skill, slot, answer));

        // the profile itself asks for what has changed
        void Ask<T>(Action<Action<ResponseData<T>>> change) => new Claim<T>(source) { request = change, touched = ProfileRequestMask.None }.Start();
    }
}
