using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>With which settings the server lets somebody begin.</summary>
public sealed class ProfileDefaults
{
    public bool vibration { get; private set; }

    public void SetData(ProfileResponseTO.DefaultsTO? data) => vibration = data?.vibrationOn ?? false;
}
