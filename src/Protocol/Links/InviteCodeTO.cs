namespace VL2.ServerApi;

/// <summary>An invitation code; its constructor takes the code.</summary>
public sealed class InviteCodeTO : ModelTO
{
    public string? code;
}
