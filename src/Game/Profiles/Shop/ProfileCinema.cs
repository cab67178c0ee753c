using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>A gift that is free again after a while.</summary>
public sealed class ProfileCinema
{
    public CinemaTO? data { get; private set; }

    public void SetData(CinemaTO? data) => this.data = data;
}
