using KX;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A player's skill cards.</summary>
public sealed class ProfileSkills : ISetInfo<ProfileResponseTO.UserSkillTO[]?>
{
    private readonly HashSet<int> arrived = [];
    private ProfileResponseTO.UserSkillTO[]? data;

    public ProfileSkill[] items { get; private set; } = [];

    public bool SetInfo(ProfileResponseTO.UserSkillTO[]? info)
    {
        if (info == null || !DeepComparison.HasChanged(data, info)) return false;
        data = info;
        if (items.Length > 0) arrived.UnionWith(info.Select(card => card.clientId).Where(id => GetSkillById(id) == null));
        items = [.. info.Select(card => new ProfileSkill(card))];
        return true;
    }

    public ProfileSkill? GetSkillById(int clientId) => items.FirstOrDefault(skill => skill.clientId == clientId);

    public ProfileSkill? GetSkillByServerId(long id) => items.FirstOrDefault(skill => skill.id == id);

    /// <summary>Whether the player has received their first copy of this card since the last call of <see cref="CleanUpNew"/>.</summary>
    public bool IsNew(int clientId) => arrived.Contains(clientId);

    /// <summary>
    /// Clears the list for <see cref="IsNew"/> after the rewards were shown. The cards stay marked as new until <see cref="See"/> is called for them.
    /// </summary>
    public void CleanUpNew(BinDataRaw memory)
    {
        foreach (var card in arrived) GetSkillById(card)?.SetNewState(memory, isNew: true);
        arrived.Clear();
    }

    /// <summary>Marks a card as seen, after the player has looked at it or taken it into a match.</summary>
    public void See(int clientId, BinDataRaw memory)
    {
        if (GetSkillById(clientId) is { } card && card.IsNew(memory)) card.SetNewState(memory, isNew: false);
    }
}
