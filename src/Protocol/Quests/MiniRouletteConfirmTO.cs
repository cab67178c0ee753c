namespace VL2.ServerApi;

/// <summary>Answer of the confirmation; carries nothing of its own.</summary>
public sealed class MiniRouletteConfirmTO : ModelTO;
