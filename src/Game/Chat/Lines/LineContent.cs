using Stage.Texts;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>What players read of a line.</summary>
internal static class LineContent
{
    public static string Summarize(ChatMsg message)
    {
        if (message.msg == ChatCommand.VoiceStart) return Localization.Get("Voice|Called");
        if (ShownThing.Find(message) is { } thing) return $"{Localization.Get(thing.kind)}: {thing.title}";
        var text = message.msg ?? "";
        if (ChatCommand.ReadReplay(text) != null) return Localization.Get("Chat|BattleGone");
        return ChatCommand.IsToShow(text) ? Localization.Get("Chat|Unknown") : text; // such as a map that only newer games have
    }
}
