using KX.Engine;

namespace Simulation.Tests.Battles;

public class StrangeOrderTests
{
    /// <summary>A modified game can send such commands endlessly, and a server keeps its log for months.</summary>
    [Fact]
    public void RefusedCommandsDontFloodLog()
    {
        var battle = new TestMatch { isMultiplayer = true }.Add(0, 0, 1, 10).Add(300, 0, 2, 10).Load();
        var (target, told, thread) = (battle.gameplay.points[1], new List<string>(), Environment.CurrentManagedThreadId);
        for (ushort i = 0; i < 1000; i++)
            battle.network.AddNetworkPackage(new(new(battle.tick + 1, 0, i), target.networkGroup, target.networkId, "Upgrade_RPC",
                [(byte)0, 1, 0, 0f, 0]), isLocal: true);
        Log.Written += Note;
        battle.Run(3);
        Log.Written -= Note;
        Assert.Equal(4, told.Count);
        Assert.EndsWith("1000 commands were refused in this match", told[^1]);

        void Note(LogLevel level, string text, Exception? error)
        {
            if (Environment.CurrentManagedThreadId != thread || !text.StartsWith("Not allowed")) return; // other tests run in parallel
            told.Add(text);
            Assert.Equal(LogLevel.Debug, level); // servers don't log this level
        }
    }
}
