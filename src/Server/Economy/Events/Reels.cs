using VL2.ServerApi;

namespace Server.Economy;

/// <summary>The machine of a merchant who comes with an event: its tokens spin the reels, and what nobody sells comes out piece by piece.</summary>
public sealed class Reels
{
    /// <summary>What a spin costs, in tokens of the event.</summary>
    public required int tokens;

    /// <summary>How many pieces make a prize.</summary>
    public required int pieces;

    /// <summary>The prizes, one after the other. The pieces that somebody has wait for them until the event comes again.</summary>
    [NeverNone] public required Reward[] prizes;

    /// <summary>What each reel shows, in its order.</summary>
    public required RollDataType[][] reels;
    public required Line[] lines;

    public Line Draw(Random chance) => chance.Draw(lines, line => line.percent);

    /// <summary>All ways in which the reels can stop to show a line.</summary>
    public int[][] FindStops(Line line)
    {
        IEnumerable<int[]> stops = [[]];
        foreach (var reel in reels) stops = stops.SelectMany(before => Enumerable.Range(0, reel.Length).Select(stop => (int[])[.. before, stop]));
        return [.. stops.Where(stop => line.Fits(RollRow.Read([.. stop.Select((place, reel) => reels[reel][place])])))];
    }

    /// <summary>What the reels can show, and what that brings.</summary>
    public sealed class Line
    {
        public required int percent;

        /// <summary>How many reels show the same, counted from the left.</summary>
        public required int alike;

        /// <summary>What these reels show. None if it doesn't matter.</summary>
        public RollDataType symbol;

        /// <summary>Whether it brings a piece of the prize. Then only players who have all prizes get its reward.</summary>
        public bool isPiece;
        public required Reward reward;

        public bool Fits(RollRow row) => row.alike == alike && (symbol == RollDataType.None || row.symbol == symbol);
    }
}
