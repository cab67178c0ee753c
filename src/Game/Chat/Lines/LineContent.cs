using Stage.Texts;
using VL2.ServerApi;

namespace VL2.Chat;

/// <summary>What players read of a line.</summary>
internal static class LineContent
{
    public static string Summarize(ChatMsg message)
    {
        if (message.msg == ChatCommand.VoiceStart) return Localization.Get("Voice|Called");
        return ShownThing.Find(message) is { } thing ? $"{Localization.Get(thing.kind)}: {thing.title}" : message.msg ?? "";
    }
}
