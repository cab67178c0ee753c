using VL2.ServerApi;

namespace Server.Social;

/// <summary>What somebody does who has the game open.</summary>
/// <param name="room">The one in which they wait and where a seat is free; 0 if there is none.</param>
/// <param name="isInEarnest">They play a match that counts, so nobody may disturb them.</param>
internal sealed record Doing(OnlineState state, long room = 0, bool isInEarnest = false);
