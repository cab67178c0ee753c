using VL2.ServerApi.Gifts;

namespace VL2.ServerApi;

/// <summary>A price.</summary>
public sealed class CostTO
{
    public int gems;
    public int gold;
    public int runes;
    public int spareParts;
    public CurrencyTO currency;
    public SkillPoint? skillPoints;
    public Soul? souls;
    public AdsCostTO? ads;
}
