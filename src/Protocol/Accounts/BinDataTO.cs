namespace VL2.ServerApi;

public sealed class BinDataTO : ModelTO
{
    [NotTruncated] public string? binData;

    /// <summary>
    /// When the server has saved this text. To save another one, the client sends the time of the text that it has read. The server refuses if
    /// another machine has saved a newer text since, which would get lost.
    /// </summary>
    public long? savedAt;
}
