using VL2.ServerApi;

namespace Server.Economy;

/// <summary>A slot machine in an event. A spin costs tokens of the event, and can bring a piece of a prize.</summary>
public sealed class SlotMachine
{
    /// <summary>What a spin costs, in tokens of the event.</summary>
    public required int tokens;

    /// <summary>How many pieces make a prize.</summary>
    public required int pieces;

    /// <summary>The prizes, which are won one after the other. Players keep their pieces for the next time that the event runs.</summary>
    [NotEmpty] public required Reward[] prizes;

    /// <summary>The symbols of each reel, in their order.</summary>
    public required RollDataType[][] reels;
    public required Line[] lines;

    public Line Draw(Random chance) => chance.Draw(lines, line => line.percent);

    /// <summary>All combinations of stops at which the reels show a line.</summary>
    public int[][] FindStops(Line line)
    {
        IEnumerable<int[]> stops = [[]];
        foreach (var reel in reels) stops = stops.SelectMany(before => Enumerable.Range(0, reel.Length).Select(stop => (int[])[.. before, stop]));
        return [.. stops.Where(stop => line.Fits(SpinResult.Read([.. stop.Select((place, reel) => reels[reel][place])])))];
    }

    /// <summary>A result of the reels, and what it brings.</summary>
    public sealed class Line
    {
        public required int percent;

        /// <summary>How many reels show the same symbol, counted from the left.</summary>
        public required int alike;

        /// <summary>The symbol on these reels; <see cref="RollDataType.None"/> for any.</summary>
        public RollDataType symbol;

        /// <summary>Whether it brings a piece of a prize. Players who have all prizes get the reward instead.</summary>
        public bool isPiece;
        public required Reward reward;

        public bool Fits(SpinResult result) => result.alike == alike && (symbol == RollDataType.None || result.symbol == symbol);
    }
}
