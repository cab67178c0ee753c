namespace VL2.ServerApi;

/// <summary>Answer of linking or unlinking; carries nothing of its own.</summary>
public sealed class ProfileSocialsResponseTO : ModelTO;
