namespace VL2.Packs;

/// <summary>A record that writes itself into bytes, and reads itself from them, by one and the same list of its fields.</summary>
public abstract class ByteSerializer
{
    public FIFOBuffer Serialize(FIFOBuffer? buffer = null)
    {
        buffer = (buffer ?? new()).Push();
        Fill(buffer);
        return buffer;
    }

    public FIFOBuffer Deserialize(FIFOBuffer buffer)
    {
        Fill(buffer.Pull());
        return buffer;
    }

    /// <summary>Hands each field to the buffer, always in the same order.</summary>
    protected abstract void Fill(FIFOBuffer buffer);
}
