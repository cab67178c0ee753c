using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The skill cards that somebody has.</summary>
public sealed class ProfileSkills
{
    private readonly HashSet<int> arrived = [];

    public ProfileSkill[] items { get; private set; } = [];

    public void SetInfo(ProfileResponseTO.UserSkillTO[]? data)
    {
        if (data == null) return;
        if (items.Length > 0) arrived.UnionWith(data.Select(card => card.clientId).Where(id => GetSkillById(id) == null));
        items = [.. data.Select(card => new ProfileSkill(card))];
    }

    public ProfileSkill? GetSkillById(int clientId) => items.FirstOrDefault(skill => skill.clientId == clientId);

    public ProfileSkill? GetSkillByServerId(long id) => items.FirstOrDefault(skill => skill.id == id);

    /// <summary>Those that fit the slot.</summary>
    public IEnumerable<ProfileSkill> GetSkillsForSlot(SkillSlotType slot) => items.Where(skill => skill.Fits(slot));

    /// <summary>Whether the card has come since <see cref="CleanUpNew"/>: chests mark it.</summary>
    public bool IsNew(int clientId) => arrived.Contains(clientId);

    /// <summary>The player has been told of them.</summary>
    public void CleanUpNew(BinDataRaw memory)
    {
        foreach (var card in arrived) GetSkillById(card)?.SetNewState(memory, isNew: true);
        arrived.Clear();
    }
}
