namespace VL2.ServerApi;

public sealed class ChestsTO : ModelTO
{
    public FreeTO? free;
    public WinsTO? wins;
    public SlotTO[]? slots;
    public int slotsMax;
    public float gemSeconds;
    public DropItemResponseTO[]? drops;

    /// <summary>A chest, without the members that only some types of chests have.</summary>
    public class BaseTO : ModelTO
    {
        public int id;
        public bool ready;
        public int clientId;
    }

    /// <summary>The free chest.</summary>
    public sealed class FreeTO : BaseTO
    {
        public int count;
        public int countMax;
        public int sec;
        public int secMax;
    }

    /// <summary>The chest filled by wins.</summary>
    public sealed class WinsTO : BaseTO
    {
        public int count;
        public int countMax;

        /// <summary>The seconds until the next chest begins to fill, and how many there are after each chest.</summary>
        [CountsDown] public int sec;
        public int secMax;
    }

    /// <summary>A timed chest slot.</summary>
    public sealed class SlotTO : BaseTO
    {
        public int sec;
        public int secMax;
        public bool started;
    }

    /// <summary>A chest bought for gems.</summary>
    public sealed class GemsChestTO
    {
        public int gemsPrice;
        public int clientId;
    }
}
