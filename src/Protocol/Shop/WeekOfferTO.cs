namespace VL2.ServerApi;

/// <summary>The weekly offer.</summary>
public sealed class WeekOfferTO : ModelTO
{
    public int secs;
    public PackTO[]? packs;

    public sealed class PackTO
    {
        public CargoTO[]? items;
        public int count;
        public CargoTO[]? bonus;
        public string? inApp;
        public string? inAppOld;
        public string? productAlias;
    }
}
