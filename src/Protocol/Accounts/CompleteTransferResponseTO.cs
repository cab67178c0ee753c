namespace VL2.ServerApi;

/// <summary>Brings somebody to the machine that asks for it.</summary>
public sealed class CompleteTransferResponseTO : ModelTO
{
    /// <summary>Which of those behind the code. There is only one.</summary>
    public int profileIndex;

    /// <summary>The ticket that the code has brought.</summary>
    public string? code;

    /// <inheritdoc cref="PrepareConnectByPinRequestTO.server"/>
    public string? server;

    /// <summary>By this new secret the machine will sign in as them.</summary>
    public string? guid;
}
