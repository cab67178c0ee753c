using System.IO.Compression;
using System.Text;
using KX.Engine;

namespace VL2.MapEditor;

/// <summary>The undo history of a map with an unlimited number of steps.</summary>
public sealed class EditorRollback(MapState first)
{
    /// <summary>Seconds without a change after which the same action counts as a new step.</summary>
    private const float Rest = 1;

    /// <summary>How many steps before and after the current one are kept as complete states, so that undo and redo are fast.</summary>
    private const int Near = 8;

    private readonly List<Step> steps = [new(first)];
    private int current;
    private (string? move, double time) last;

    public bool canUndo => current > 0;

    public bool canRedo => current < steps.Count - 1;

    /// <summary>Adds a step after the current one. Steps that were undone are discarded.</summary>
    /// <param name="move">An id of the action. Quick changes with the same id, such as those of a slider, are combined into one step.</param>
    public void Register(MapState state, string? move)
    {
        var isContinuation = move != null && move == last.move && Frame.RealTime - last.time < Rest && !canRedo;
        last = (move, Frame.RealTime);
        if (isContinuation)
        {
            Complete(state);
            return;
        }
        current++;
        steps.RemoveRange(current, steps.Count - current);
        steps.Add(new(state));
        ShrinkOldSteps();
    }

    /// <summary>Replaces the state of the current step, without adding a new step.</summary>
    public void Complete(MapState state) => steps[current] = new(state);

    /// <returns>The previous state.</returns>
    public MapState Undo() => Go(-1);

    /// <returns>The state that was undone last.</returns>
    public MapState Redo() => Go(1);

    private MapState Go(int way)
    {
        last = default;
        var from = steps[current].whole!;
        current += way;
        var state = steps[current].Read(from);
        ShrinkOldSteps();
        return state;
    }

    private void ShrinkOldSteps()
    {
        if (current > Near) steps[current - Near - 1].KeepOnlyText();
        if (current + Near + 1 < steps.Count) steps[current + Near + 1].KeepOnlyText();
    }

    /// <summary>
    /// A state of the map in the history. Far from the current step, only its compressed text is kept, since there can be thousands of steps.
    /// </summary>
    private sealed class Step(MapState state)
    {
        private readonly Task<byte[]> text = Pack(state.text);

        /// <summary>The complete state; null if only the text is kept. The current step always has it.</summary>
        public MapState? whole { get; private set; } = state;

        /// <param name="near">Another state. Its painted land is reused if this state looks the same.</param>
        public MapState Read(MapState near) => whole ??= near.With(Unpack(text.Result));

        public void KeepOnlyText() => whole = null;

        /// <summary>Compresses a text on another thread.</summary>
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
