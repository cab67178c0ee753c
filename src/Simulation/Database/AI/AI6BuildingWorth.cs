namespace VL2.Database;

/// <summary>
/// What buildings are worth to an opponent that ranks all it could do. Each list goes by the forges that it has, beginning with none; the last number
/// counts for all who have more.
/// </summary>
public sealed class AI6BuildingWorth : DataAsset
{
    /// <summary>To hold a village, by its level. Better weapons make it worth more to have many units.</summary>
    public float[][] villages = [];

    /// <summary>To build on at a village, by its present level. What is at the last one can't grow any more.</summary>
    public float[][] upgrades = [];

    // To make another kind of a building. It does so where it is worth less as it is.
    public float[] newVillage = [];
    public float[] newSmithy = [];
    public float[] newTower = [];
}
