namespace VL2.ServerApi.Gifts;

public sealed class SkinRaceUnitPart : GiftBase, ICargoItem<SkinRaceUnitPart>
{
    public int raceId;
    public int skinIndex;
    public int parts;
    public int partsMax;

    public bool IsEquals(SkinRaceUnitPart other) => (raceId, skinIndex) == (other.raceId, other.skinIndex);

    public void Add(SkinRaceUnitPart other) => parts += other.parts;
}
