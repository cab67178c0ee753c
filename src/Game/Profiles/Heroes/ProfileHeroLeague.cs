using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The league in which a hero meets those of other players.</summary>
public sealed class ProfileHeroLeague
{
    public HeroLeagueTO? data { get; private set; }

    public void SetInfo(HeroLeagueTO? data) => this.data = data ?? this.data;

    public void UpdateTick(float deltaTime) { }
}
