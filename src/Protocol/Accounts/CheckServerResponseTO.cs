namespace VL2.ServerApi;

public sealed class CheckServerResponseTO : ModelTO;
