using KX;
using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

// What was won flies to its counter. It is for looking at: no step of a screen waits for it.
public static partial class CraftManager
{
    /// <summary>Lets something that was won fly to its counter, which then climbs.</summary>
    /// <param name="source">The part that has given it. Without one it comes from the middle of the screen.</param>
    /// <param name="customId">Of which hero, event or activity.</param>
    /// <param name="callback">Hears that it has arrived, at once if nothing flies.</param>
    /// <param name="target">Where it lands, if not on its counter.</param>
    /// <param name="callbackEach">Hears of each of the pictures in which it flies.</param>
    /// <returns>Whether there is anything to see.</returns>
    public static bool ShowEffect(int value, ResourceType type, WindowComponent? source, Action? callback = null, int customId = 0,
        ResourceTargetHandler? target = null, Action? callbackEach = null)
    {
        if (value > 0 && IsCounted(type, customId) && WindowSystem.Show<ResourcesEffectScreen>(Pass) != null) return true;
        callback?.Invoke();
        return false;

        void Pass(ResourcesEffectScreen screen) => screen.OnParametersPass(value, new(type, customId), source, target, callback, callbackEach);
    }

    /// <summary>Everything flies at the same time.</summary>
    /// <param name="callback">Hears once that everything has arrived.</param>
    public static void ShowEffect(IEnumerable<CargoTO> cargoes, WindowComponent? source, Action? callback = null)
        => Utilities.CallInSequence(callback, cargoes, (cargo, done) =>
        {
            var counter = GetCounter(cargo);
            ShowEffect(GetGiftValue(cargo), counter.type, source, done, counter.customId);
        });

    public static void ShowEffect(IEnumerable<CurrencyTO> currencies, WindowComponent? source, Action? callback = null)
        => ShowEffect(currencies.Select(ToCargo), source, callback);

    /// <summary>On which counter a reward lands.</summary>
    public static ResourceEffectItem GetCounter(CargoTO cargo)
    {
        var type = GetGiftResourceType(cargo);
        return new(type, type switch
        {
            ResourceType.SkillCards or ResourceType.HeroSouls or ResourceType.HeroSkillPoints or ResourceType.ChallengePoints
                or ResourceType.ChallengeTokens
                or ResourceType.ArtifactShards => GetGiftId(cargo),
            _ => CurrencyInfo.Find(cargo.currency.clientId)?.GetCustomId(cargo.currency) ?? 0,
        });
    }

    public static ResourceEffectItem GetCounter(CurrencyTO currency) => GetCounter(ToCargo(currency));

    private static CargoTO ToCargo(CurrencyTO currency) => new() { type = (int)GiftType.Currency, currency = currency };

    /// <summary>Events count only while they are going on, and until their rewards are taken.</summary>
    private static bool IsCounted(ResourceType type, int customId) => type switch
    {
        ResourceType.None => false,
        ResourceType.ChallengePoints or ResourceType.ChallengeTokens => Array.Exists(SocialUtils.player.challenges.items,
            challenge => challenge.id == customId && (ChallengePhase)challenge.phase is ChallengePhase.Active or ChallengePhase.Finished),
        _ => true,
    };
}
