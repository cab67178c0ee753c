using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A hero's cards, talent and skill tree.</summary>
public sealed class ProfileHeroSkills(ProfileSkills cards, ProfileResponseTO.HeroClientTO data, HeroInfo? info)
{
    private const int SLOT_AMOUNT = 4;

    private readonly HeroInfo.TalentInfo[] talents = info?.talentSkills ?? [];

    /// <summary>The index of the chosen talent among the hero's talents.</summary>
    public int talentIndex => data.talentId;

    /// <summary>The chosen talent. It decides which cards fit into which slot.</summary>
    public HeroTalentSkillHeader? talent => talents.ElementAtOrDefault(talentIndex < talents.Length ? talentIndex : 0).skill;

    /// <summary>Unspent points for the hero's own skill tree.</summary>
    public int passiveTreePoints => data.passiveSkills.skillPoints;

    /// <summary>Whether the hero has learned anything in their own tree.</summary>
    public bool isTrained => (data.passiveSkills.items ?? []).Any(item => item.level > 0);

    /// <summary>The level of a node in the hero's own tree.</summary>
    public int GetPassiveLevel(int skillId)
        => (data.passiveSkills.items ?? []).FirstOrDefault(item => item.skillId == skillId).level;

    /// <summary>Returns the card in a slot: the chosen one, or else the hero's default card for the slot.</summary>
    public HeroEquipSkillHeader? GetCard(int slotId)
    {
        var own = info?.startSkills ?? [];
        var chosen = data.skills?.ElementAtOrDefault(slotId) ?? 0;
        return (chosen > 0 ? cards.GetSkillByServerId(chosen)?.header ?? Array.Find(own, card => card.clientId == chosen) : null)
            ?? own.ElementAtOrDefault(slotId);
    }

    /// <summary>Whether an artifact changes any of the hero's cards or the talent, or adds a card.</summary>
    public bool CanUse(ArtifactInfo artifact)
        => artifact.IsGoodFor(Enumerable.Range(0, SLOT_AMOUNT).Select(slot => GetCard(slot)?.skill).Append(talent?.skill).OfType<SlotSkillInfo>());

    /// <summary>Returns the cards in the format for matches.</summary>
    public Matching.SkillChoice[] BuildBattleSkills() => [.. Enumerable.Range(0, SLOT_AMOUNT).Select(GetCard)
        .Select(card => card == null ? default : new Matching.SkillChoice(card.clientId, cards.GetSkillById(card.clientId)?.level ?? 1))];
}
