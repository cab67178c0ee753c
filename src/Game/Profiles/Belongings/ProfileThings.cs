using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Trophies, and those of them that everybody sees.</summary>
public sealed class ProfileThings
{
    public ThingsTO? data { get; private set; }

    public void SetData(ThingsTO? data) => this.data = data;
}
