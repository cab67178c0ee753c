/*
 * Counts parts of a race's skin; sums stop at a positive partsMax.
 */
namespace VL2.ServerApi.Gifts;

public sealed class SkinRaceUnitPart : GiftBase
{
    public int raceId;
    public int skinIndex;
    public int parts;
    public int partsMax;
}
