using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>Something that somebody has said, or that the player is about to.</summary>
public sealed class ChatLine(ChatMsg message)
{
    /// <summary>As the server tells it, once it has it.</summary>
    public ChatMsg message { get; internal set; } = message;

    /// <summary>The server doesn't have it yet.</summary>
    public bool isOnWay { get; internal set; }

    /// <summary>Why the server doesn't take it: a reason of <see cref="ChatRefusal"/>. It goes with the next start.</summary>
    public string? refusal { get; internal set; }
}
