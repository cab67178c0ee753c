namespace VL2.ServerApi;

/// <summary>All calls to the game server, each declared once: game and server only agree on what stands here.</summary>
public static partial class Calls;
