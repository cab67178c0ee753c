using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Quests of a day, a week, and for ever.</summary>
public sealed class ProfileMetaQuests
{
    public MetaQuestsTO? data { get; private set; }

    /// <param name="requestMask">For which kinds the server was asked.</param>
    public void SetData(MetaQuestsTO? data, MetaQuestsRequestMask requestMask) => this.data = data;

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
