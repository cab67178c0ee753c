namespace Stage.Sounds;

/// <summary>Lowers the volume at once when the mix is too loud, and raises it again slowly.</summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.89f;

    /// <summary>Seconds from silence back to full volume.</summary>
    private const float Recovery = 0.8f;

    private float height = 1;

    public void Limit(Span<float> block)
    {
        var loudest = 0f;
        foreach (var value in block) loudest = MathF.Max(loudest, MathF.Abs(value));
        var before = height;
        height = MathF.Min(height + block.Length / 2f / Synthesizer.SampleRate / Recovery, 1);
        if (loudest * height > Ceiling) height = Ceiling / loudest;
        for (var i = 0; i < block.Length; i++)
        {
            var passed = MathF.Min(1, 4f * i / block.Length); // changes the volume over a quarter of the block, since a jump would click
            block[i] = Soften(block[i] * float.Lerp(before, height, passed));
        }
    }

    /// <summary>Leaves quiet samples unchanged and compresses the loudest ones smoothly instead of clipping them.</summary>
    private static float Soften(float value)
    {
        const float knee = 0.8f;
        var loudness = MathF.Abs(value);
        if (loudness <= knee) return value;
        return MathF.CopySign(knee + (1 - knee) * MathF.Tanh((loudness - knee) / (1 - knee)), value);
    }
}
