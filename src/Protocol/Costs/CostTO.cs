using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>A price, or one part of it.</summary>
[LeavesOutNulls]
public sealed class CostTO : IAfterRead
{
    public int gems;
    public int gold;
    public int runes;
    public int spareParts;
    public CurrencyTO currency;
    public SkillPoint? skillPoints;
    public Soul? souls;
    public AdsCostTO? ads;
    public ChallengePoint? eventTokens;
    public ChallengePoint? eventPoints;

    // The prices of the forge. The client copies them here from the forge's rules, to show them like any other price.
    public ArtifactShard? shards;
    public Glyph? glyphs;

    /// <summary>Older records have a field for each currency instead of <see cref="currency"/>.</summary>
    void IAfterRead.OnRead()
    {
        if (currency.IsEmpty) currency = CurrencyTO.List(gold, gems, runes, spareParts).LastOrDefault();
    }
}

/// <summary>A price paid with free uses of the day.</summary>
public sealed class AdsCostTO
{
    public int adsPlacement;
    public int adsCurrent;
    public int adsMax;
}
