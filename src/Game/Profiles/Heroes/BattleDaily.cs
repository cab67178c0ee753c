using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>What a hero's first victories of a day over others bring beside the usual.</summary>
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

    /// <summary>What the victories of today have brought so far.</summary>
    public int GetValue() => steps.Take(data?.idx ?? 0).Sum();

    /// <summary>Whether the next victory with the hero still brings something.</summary>
    public bool isLeft => type != HeroAwardType.None && GetValue() < GetValueMax();

    /// <summary>What the next victory with the hero brings.</summary>
    public int next => steps.ElementAtOrDefault(data?.idx ?? 0);

    /// <summary>All that the victories of a day can bring.</summary>
    public int GetValueMax() => steps.Sum();
}
