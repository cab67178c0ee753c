using KX.Engine;

namespace KX.Taptic;

// Choosing the effect that comes closest to a strength and fits into a time.
public sealed partial class TapticAnimationCurveImpl
{
    private const float AnyLength = -1;

    private readonly record struct TapticChain(TapticType tapticType, float duration, float strength);

    private static readonly TapticChain[] tapticChains =
    [
        new(TapticType.Success, 0.19f, 0.5f),
        new(TapticType.Warning, 0.23f, 0.4f),
        new(TapticType.Failure, 0.42f, 0.6f),
        new(TapticType.Light, 0.064f, 0.1f),
        new(TapticType.Medium, 0.064f, 0.3f),
        new(TapticType.Heavy, 0.064f, 0.5f),
        new(TapticType.Vibrate, 0.5f, 0.9f),
        new(TapticType.Selection, 0.048f, 0.05f),
    ];

    private readonly List<TapticChain> searchCache = [];
    private readonly List<TapticChain> searchCacheRnd = [];

    /// <summary>An effect of type None where nothing fits.</summary>
    private TapticChain FindClip(float longest, float strength, bool randomize)
    {
        FindByStrength(strength, randomize);
        FindByLength(longest);
        if (searchCacheRnd.Count == 0) return default;
        return searchCacheRnd[randomize ? GlobalRandom.Range(0, searchCacheRnd.Count) : 0];
    }

    /// <summary>Never stronger than wanted. At random, those passed on the way to the best one count as well.</summary>
    private void FindByStrength(float strength, bool randomize)
    {
        searchCache.Clear();
        var best = float.MaxValue;
        foreach (var clip in tapticChains)
        {
            var distance = strength - clip.strength;
            if (distance < 0 || distance > best) continue;
            best = distance;
            if (!randomize) searchCache.Clear();
            searchCache.Add(clip);
        }
    }

    /// <summary>Never longer than allowed, and each at least as close to it as the one before.</summary>
    private void FindByLength(float longest)
    {
        searchCacheRnd.Clear();
        var best = float.MaxValue;
        foreach (var clip in searchCache)
        {
            var distance = longest <= 0 ? 0 : longest - clip.duration;
            if (distance < 0 || distance > best) continue;
            best = distance;
            searchCacheRnd.Add(clip);
        }
    }
}
