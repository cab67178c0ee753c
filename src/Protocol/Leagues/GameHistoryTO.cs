namespace VL2.ServerApi;

/// <summary>Played battles as Base64 text, one entry per battle.</summary>
public sealed class GameHistoryTO : ModelTO
{
    public string[]? list;
}
