using Stage.Texts;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>Converts messages to readable text.</summary>
internal static class ChatMessageText
{
    public static string Summarize(ChatMsg message)
    {
        if (message.msg == ChatCommand.VoiceStart) return Localization.Get("Voice|Called");
        if (LinkedObject.Find(message) is { } thing) return $"{Localization.Get(thing.kind)}: {thing.title}";
        var text = message.msg ?? "";
        if (ChatCommand.ReadReplay(text) != null) return Localization.Get("Chat|BattleGone");
        return ChatCommand.IsAttachment(text) ? Localization.Get("Chat|Unknown") : text; // for example a map that exists only in newer versions
    }
}
