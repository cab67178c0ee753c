using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>Something that somebody has said, or that the player is about to.</summary>
public sealed class ChatLine(ChatMsg message)
{
    /// <summary>The message as the server tells it, once the server has it.</summary>
    public ChatMsg message { get; internal set; } = message;

    /// <summary>Whether the line is on its way, so that the server doesn't have it yet.</summary>
    public bool isOnWay { get; internal set; }

    /// <summary>Why the server doesn't take the line: a reason of <see cref="ChatRefusal"/>. Such a line goes with the next start.</summary>
    public string? refusal { get; internal set; }
}
