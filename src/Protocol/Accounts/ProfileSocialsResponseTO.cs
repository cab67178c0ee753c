namespace VL2.ServerApi;

public sealed class ProfileSocialsResponseTO : ModelTO;
