namespace VL2.Profiles;

/// <summary>The player: a profile that follows the answers of the game server, and through which they act.</summary>
public sealed class LocalProfile : LocalUser;
