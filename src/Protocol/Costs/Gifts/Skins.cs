/*
 * Groups the skin gifts, in which value is the number of a variant and is compared, not added up.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkinHero : GiftBase
{
    public int heroId;
    public int value;
}

public sealed class SkinHeroUnit : GiftBase
{
    public int heroId;
    public int value;
}

public sealed class SkinHeroBuilding : GiftBase
{
    public int heroId;
    public int value;
}

public sealed class SkinGroup : GiftBase
{
    public int raceId;
    public int value;
}

/// <summary>
/// Only this one has an amount: parts add up for equal raceId and skinIndex.
/// </summary>
public sealed class SkinRaceUnitPart : GiftBase
{
    public int raceId;
    public int skinIndex;
    public int parts;
    public int partsMax;
}
