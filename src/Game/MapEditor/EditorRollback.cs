using System.IO.Compression;
using System.Text;
using KX.Engine;

namespace VL2.MapEditor;

/// <summary>
/// All states that a map has had since its maker took it up, each as its text. So every step can be taken back, however many there were.
/// </summary>
public sealed class EditorRollback(string first)
{
    /// <summary>In seconds. Whoever rests for so long and then goes on takes another step.</summary>
    private const float Rest = 1;

    /// <summary>Packed, since thousands of them can come together in an afternoon.</summary>
    private readonly List<byte[]> states = [Pack(first)];
    private int current;
    private (string? move, double time) last;

    public bool canUndo => current > 0;

    public bool canRedo => current < states.Count - 1;

    /// <summary>What was taken back before is forgotten: from here on the map goes another way.</summary>
    /// <param name="move">A hand that goes on with the same, such as a slider that it still holds, makes one step of it all.</param>
    public void Register(string state, string? move = null)
    {
        var goesOn = move != null && move == last.move && Frame.RealTime - last.time < Rest && !canRedo;
        last = (move, Frame.RealTime);
        if (goesOn)
        {
            Complete(state);
            return;
        }
        states.RemoveRange(++current, states.Count - current);
        states.Add(Pack(state));
    }

    /// <summary>The present state in other words, such as with its roads. That is no step of its own.</summary>
    public void Complete(string state) => states[current] = Pack(state);

    /// <returns>The state before.</returns>
    public string Undo() => Go(-1);

    /// <returns>The state that was taken back last.</returns>
    public string Redo() => Go(1);

    private string Go(int step)
    {
        last = default;
        return Unpack(states[current += step]);
    }

    private static byte[] Pack(string text)
    {
        using var packed = new MemoryStream();
        using (var writer = new StreamWriter(new DeflateStream(packed, CompressionLevel.Fastest), Encoding.UTF8)) writer.Write(text);
        return packed.ToArray();
    }

    private static string Unpack(byte[] packed)
    {
        using var reader = new StreamReader(new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress), Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
