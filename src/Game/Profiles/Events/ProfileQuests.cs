using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>How far the quests of the day are.</summary>
public sealed class ProfileQuests
{
    public ProfileResponseTO.QuestsTO? data { get; private set; }

    public void SetData(ProfileResponseTO.QuestsTO? data) => this.data = data;
}
