namespace VL2.Serialization;

/// <summary>
/// The base of records that pack themselves into bytes. A record overrides both operations: each calls its base and
/// then the same sequence of fills, one per field, which writes in one direction and reads in the other.
/// </summary>
public abstract partial class ByteSerializer
{
    /// <summary>Returns the buffer ready for writing, a new one if none is given.</summary>
    public virtual IFIFOBuffer Serialize(IFIFOBuffer? buffer = null) => (buffer ?? new FIFOBuffer()).Push();

    /// <summary>Returns the buffer ready for reading.</summary>
    public virtual IFIFOBuffer? Deserialize(IFIFOBuffer? buffer) => buffer?.Pull();
}
