using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Events with rules of their own, and how far the player is in them.</summary>
public sealed class ProfileCustomRules
{
    public CustomRulesResponseTO? data { get; private set; }

    /// <returns>Whether anything has changed.</returns>
    public bool SetInfo(CustomRulesResponseTO? data)
    {
        this.data = data ?? this.data;
        return data != null;
    }

    public Ticked UpdateTick(float deltaTime) => Ticked.Nothing;
}
