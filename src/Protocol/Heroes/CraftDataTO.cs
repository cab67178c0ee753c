namespace VL2.ServerApi;

/// <summary>Hero upgrade table.</summary>
public sealed class CraftDataTO : ModelTO
{
    public ItemTO[]? heroes;

    public class ItemTO : ModelTO
    {
        public int level;
        public int cards;
        public int gold;
        public int exp;
    }
}
