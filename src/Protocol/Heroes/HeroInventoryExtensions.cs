namespace VL2.ServerApi;

public static class HeroInventoryExtensions
{
    /// <summary>
    /// The number of a placed item. It follows from what it is and where it lies, so game and server come to the same one.
    /// </summary>
    /// <param name="positions">Row by row.</param>
    public static int GenerateUniqueId(int clientId, int rotation, IEnumerable<HeroInventoryCellPosition> positions)
    {
        const uint Basis = 2166136261, Prime = 16777619;
        var hash = ((uint)clientId ^ Basis) * Prime;
        foreach (var position in positions) hash = (((hash ^ (uint)position.row) * Prime) ^ (uint)position.column) * Prime;
        return (int)((hash ^ (uint)rotation) * Prime);
    }
}
