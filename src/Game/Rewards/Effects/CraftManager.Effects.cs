using KX;
using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

// Rewards fly to their counters. The animation is only decoration: no screen waits for it.
public static partial class CraftManager
{
    /// <summary>Lets a resource fly to its counter, which then counts up.</summary>
    /// <param name="source">The component from which it flies; null for the middle of the screen.</param>
    /// <param name="customId">The id that distinguishes resources of the same type, such as the hero's id for souls.</param>
    /// <param name="callback">Called when everything has arrived, or at once if nothing flies.</param>
    /// <param name="target">The place where the resource lands; null for its counter.</param>
    /// <param name="callbackEach">Called for each icon that lands.</param>
    /// <returns>Whether anything flies.</returns>
    public static bool ShowEffect(int value, ResourceType type, WindowComponent? source, Action? callback = null, int customId = 0,
        ResourceTargetHandler? target = null, Action? callbackEach = null)
    {
        if (value > 0 && IsCounted(type, customId) && WindowSystem.Show<ResourcesEffectScreen>(Pass) != null) return true;
        callback?.Invoke();
        return false;

        void Pass(ResourcesEffectScreen screen) => screen.OnParametersPass(value, new(type, customId), source, target, callback, callbackEach);
    }

    /// <summary>Lets several rewards fly to their counters at the same time.</summary>
    /// <param name="callback">Called once, when everything has arrived.</param>
    public static void ShowEffect(IEnumerable<CargoTO> cargoes, WindowComponent? source, Action? callback = null)
    {
        Counters.Hold(); // so that the counters don't rise before all resources have started to fly
        Utilities.CallInSequence(callback, cargoes, (cargo, done) =>
        {
            var counter = GetCounter(cargo);
            ShowEffect(GetGiftValue(cargo), counter.type, source, done, counter.customId);
        });
        Counters.Release();
    }

    public static void ShowEffect(IEnumerable<CurrencyTO> currencies, WindowComponent? source, Action? callback = null)
        => ShowEffect(currencies.Select(ToCargo), source, callback);

    /// <summary>The resource on whose counter a reward lands.</summary>
    public static ResourceEffectItem GetCounter(CargoTO cargo)
    {
        var type = GetGiftResourceType(cargo);
        return new(type, type switch
        {
            ResourceType.SkillCards or ResourceType.HeroSouls or ResourceType.HeroSkillPoints or ResourceType.ChallengePoints
                or ResourceType.ChallengeTokens or ResourceType.ArtifactShards => GetGiftId(cargo),
            _ => CurrencyInfo.Find(cargo.currency.clientId)?.GetCustomId(cargo.currency) ?? 0,
        });
    }

    public static ResourceEffectItem GetCounter(CurrencyTO currency) => GetCounter(ToCargo(currency));

    private static CargoTO ToCargo(CurrencyTO currency) => new() { type = (int)GiftType.Currency, currency = currency };

    /// <summary>
    /// Whether a resource has a counter. Some have none while their event, season or reward track isn't available, or before the player can use them.
    /// </summary>
    private static bool IsCounted(ResourceType type, int customId) => type switch
    {
        ResourceType.None => false,
        ResourceType.ChallengePoints when customId == ChallengesTO.BattlePass && !SocialUtils.player.features.IsOpen(FeatureId.Season) => false,
        ResourceType.MetaQuestDailyTokens or ResourceType.MetaQuestWeeklyTokens => SocialUtils.player.knowsAchievements,
        ResourceType.ChallengePoints or ResourceType.ChallengeTokens => Array.Exists(SocialUtils.player.challenges.items,
            challenge => challenge.id == customId && (ChallengePhase)challenge.phase is ChallengePhase.Active or ChallengePhase.Finished),
        ResourceType.Gems or ResourceType.Runes => !new ResourceEffectItem(type).resource.gathersSilently,
        _ => true,
    };
}
