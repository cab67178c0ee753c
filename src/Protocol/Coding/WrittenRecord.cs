namespace VL2.ServerApi;

/// <summary>A record that was written before. In an envelope it stands as it is.</summary>
public sealed record WrittenRecord(string text);
