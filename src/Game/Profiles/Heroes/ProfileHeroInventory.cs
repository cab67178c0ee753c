using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>The grid in which a hero wears equipment.</summary>
public sealed class ProfileHeroInventory
{
    public HeroInventoryTO? data { get; private set; }

    public void SetInfo(HeroInventoryTO? data) => this.data = data;
}
