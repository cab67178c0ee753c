using Stage.Sounds;

namespace Tools.Loudness;

/// <summary>Writes a WAV file.</summary>
internal static class WaveFileWriter
{
    private const short Channels = 2, Bytes = sizeof(short), Uncompressed = 1;

    /// <param name="heard">Interleaved stereo samples from -1 to 1.</param>
    public static void Write(string file, IReadOnlyCollection<float> heard)
    {
        using var writer = new BinaryWriter(File.Create(file));
        var length = heard.Count * Bytes;
        writer.Write("RIFF"u8);
        writer.Write(36 + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write(Uncompressed);
        writer.Write(Channels);
        writer.Write(Synthesizer.SampleRate);
        writer.Write(Synthesizer.SampleRate * Channels * Bytes);
        writer.Write((short)(Channels * Bytes));
        writer.Write((short)(Bytes * 8));
        writer.Write("data"u8);
        writer.Write(length);
        foreach (var value in heard) writer.Write((short)(Math.Clamp(value, -1, 1) * short.MaxValue));
    }
}
