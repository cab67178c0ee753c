namespace VL2.ServerApi;

/// <summary>Brings somebody to the machine that asks for it.</summary>
public sealed class CompleteTransferResponseTO : ModelTO
{
    /// <summary>The ticket that the code has brought.</summary>
    public string? code;

    /// <inheritdoc cref="PrepareConnectByPinRequestTO.server"/>
    public string? server;

    /// <summary>By this new secret the machine will sign in as them.</summary>
    public string? guid;
}
