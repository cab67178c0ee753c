using System.IO.Compression;
using System.Text;
using KX.Engine;

namespace VL2.MapEditor;

/// <summary>All states that a map has had since its maker took it up, so that every step can be taken back, however many there were.</summary>
public sealed class EditorRollback(MapState first)
{
    /// <summary>Seconds of rest after which somebody who goes on takes another step.</summary>
    private const float Rest = 1;

    /// <summary>How many steps before and after the present one are kept with their land and their roads, and are back at once.</summary>
    private const int Near = 8;

    private readonly List<Step> steps = [new(first)];
    private int current;
    private (string? move, double time) last;

    public bool canUndo => current > 0;

    public bool canRedo => current < steps.Count - 1;

    /// <summary>Adds a state after the present one. What was taken back before is forgotten: from here on the map goes another way.</summary>
    /// <param name="move">A hand that goes on with the same, such as a slider that it still holds, makes one step of it all.</param>
    public void Register(MapState state, string? move)
    {
        var goesOn = move != null && move == last.move && Frame.RealTime - last.time < Rest && !canRedo;
        last = (move, Frame.RealTime);
        if (goesOn)
        {
            Complete(state);
            return;
        }
        current++;
        steps.RemoveRange(current, steps.Count - current);
        steps.Add(new(state));
        LeaveFarOnes();
    }

    /// <summary>The present state in other words, such as with its roads. That is no step of its own.</summary>
    public void Complete(MapState state) => steps[current] = new(state);

    /// <returns>The state before.</returns>
    public MapState Undo() => Go(-1);

    /// <returns>The state that was taken back last.</returns>
    public MapState Redo() => Go(1);

    private MapState Go(int way)
    {
        last = default;
        var from = steps[current].whole!;
        current += way;
        var state = steps[current].Read(from);
        LeaveFarOnes();
        return state;
    }

    private void LeaveFarOnes()
    {
        if (current > Near) steps[current - Near - 1].KeepOnlyText();
        if (current + Near + 1 < steps.Count) steps[current + Near + 1].KeepOnlyText();
    }

    /// <summary>
    /// One state of the map. Its text is all that has to be kept, and packed, since thousands of them can come together in an afternoon.
    /// </summary>
    private sealed class Step(MapState state)
    {
        private readonly Task<byte[]> text = Pack(state.text);

        /// <summary>The state with all that follows from its text. The present step always has it.</summary>
        public MapState? whole { get; private set; } = state;

        /// <param name="near">Another state, which perhaps has the same land.</param>
        public MapState Read(MapState near) => whole ??= near.With(Unpack(text.Result));

        public void KeepOnlyText() => whole = null;

        /// <summary>Packs a text beside the game, which doesn't wait for it.</summary>
        private static Task<byte[]> Pack(string text) => Task.Run(() =>
        {
            using var packed = new MemoryStream();
            using (var writer = new StreamWriter(new DeflateStream(packed, CompressionLevel.Fastest), Encoding.UTF8)) writer.Write(text);
            return packed.ToArray();
        });

        private static string Unpack(byte[] packed)
        {
            using var reader = new StreamReader(new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress), Encoding.UTF8);
            return reader.ReadToEnd();
        }
    }
}
