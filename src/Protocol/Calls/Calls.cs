namespace VL2.ServerApi;

/// <summary>All calls to the game server. Game and server both use these declarations.</summary>
public static partial class Calls;
