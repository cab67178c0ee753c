using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>What a hero's first victories over others bring beside the usual. It begins anew each day.</summary>
public sealed class BattleDaily(BattleDailyTO? data)
{
    private int[] steps => data?.steps ?? [];

    public HeroAwardType type => (HeroAwardType)(data?.type ?? 0);

    public ResourceType resource => type switch
    {
        HeroAwardType.Gold => ResourceType.Gold,
        HeroAwardType.Gems => ResourceType.Gems,
        _ => ResourceType.None,
    };

    /// <summary>What it has brought today.</summary>
    public int GetValue() => steps.Take(data?.idx ?? 0).Sum();

    /// <summary>The next victory with the hero still brings some.</summary>
    public bool isLeft => type != HeroAwardType.None && GetValue() < GetValueMax();

    /// <summary>What the next victory with the hero brings.</summary>
    public int next => steps.ElementAtOrDefault(data?.idx ?? 0);

    /// <summary>All that it can bring in a day.</summary>
    public int GetValueMax() => steps.Sum();
}
