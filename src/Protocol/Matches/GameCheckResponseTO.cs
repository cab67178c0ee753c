namespace VL2.ServerApi;

/// <summary>Answer of the check; carries nothing of its own.</summary>
public sealed class GameCheckResponseTO : ChooseGameServerResponseTO;
