using VL2.ServerApi;

namespace Server.Economy;

/// <summary>The reels of an event's slot machine must be able to show each of its results.</summary>
internal sealed class SlotMachineValidator : EconomyValidator
{
    /// <summary>The game's slot machine has three reels, and shows the pieces of a prize in three rows of three.</summary>
    private const int Reels = 3, Symbols = 12, Pieces = 9;

    protected override void Check()
    {
        foreach (var machine in GetAll<SlotMachine>())
        {
            Expect(machine.reels.Length == Reels && Array.TrueForAll(machine.reels, reel => reel.Length == Symbols), machine,
                $"A slot machine needs {Reels} reels of {Symbols} symbols", nameof(machine.reels));
            Expect(machine.pieces == Pieces, machine, $"A prize must have {Pieces} pieces", nameof(machine.pieces));
            Expect(machine.lines.Any(line => line.isPiece), machine, "No line gives a piece of a prize", nameof(machine.lines));
            foreach (var line in machine.lines)
            {
                Expect(line.reward.Count() == 1, line, "The reward of a line must be one thing");
                Expect(machine.FindStops(line).Length > 0, line, "The reels can't show this line");
                Expect(line.symbol != RollDataType.None || !machine.lines.Any(other => other != line && other.alike == line.alike), line,
                    "Two lines define the reward for the same symbols");
            }
            foreach (var prize in machine.prizes)
                Expect(prize.Count() == 1, machine, "Each prize must be one thing", nameof(machine.prizes));
        }
    }
}
