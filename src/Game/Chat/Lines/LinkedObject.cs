using KX.Content;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Library;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Chat;

/// <summary>An object of the game that is linked in a message.</summary>
/// <param name="kind">The name of the object's type.</param>
/// <param name="title">The text that identifies the object, such as its name.</param>
internal sealed record LinkedObject(PictureId picture, LocalizationKey kind, string title, Action open)
{
    /// <summary>The object that a message links to; null if the message has no link, or if the object can't be shown.</summary>
    public static LinkedObject? Find(ChatMsg message)
    {
        var text = message.msg ?? "";
        if (ChatCommand.ReadReplay(text) is var (match, moment)) return FindMatch(match, moment, message.senderId);
        if (ReadRecord(text, ChatCommand.Map) is { } map) return FindMap(map);
        if (ReadRecord(text, ChatCommand.Card) is { } card) return FindCard(card);
        if (ReadRecord(text, ChatCommand.Library) is { } article) return FindArticle(article);
        return ShareLink.Read(text) is { } link ? Describe(link) : null;
    }

    /// <summary>Describes a link such as velmora://match/17.</summary>
    private static LinkedObject Describe(ShareLink link)
    {
        var (picture, kind) = link.target switch
        {
            LinkTarget.Room => ("icon/allies", "Chat|Meeting"),
            LinkTarget.Match => ("icon/replay", "Chat|Battle"),
            _ => ("icon/portrait", "Chat|Person"),
        };
        return new(picture, kind, $"#{link.id}", () => HomeScreen.current?.Follow($"{link}"));
    }

    private static int? ReadRecord(string text, string command)
        => ChatCommand.Read(text, command) is { } number and <= int.MaxValue ? (int)number : null;

    private static LinkedObject? FindMatch(long match, long moment, long from)
    {
        var fighters = ChatManager.instance.matches.FindFighters(match);
        return ChatManager.instance.matches.IsMissing(match) ? null
            : new("icon/replay", moment > 0 ? "Chat|Moment" : "Chat|Battle", fighters ?? $"#{match}",
                () => HomeScreen.current?.Watch(match, moment, from));
    }

    private static LinkedObject? FindMap(int number) => DatabaseManager.instance.matches.FindMap(number) is { ignoreInCustom: false } map
        ? new("icon/map", "Chat|Map", Localization.Get(map.GetTitle()), () => HomeScreen.current?.Visit(map)) : null;

    private static LinkedObject? FindCard(int number)
    {
        if (DeckCard.Of(SkillsManager.GetSkill(number)) is not { } card) return null;
        return new(card.info.GetIconResource(IconSize.Normal), "Chat|Card", Localization.Get(card.info.GetTitle()),
            () => SharedCardScreen.Open(card));
    }

    private static LinkedObject? FindArticle(int number)
    {
        var article = LibraryArticles.FindGroup(number)?.items.First(article => article.clientId == number);
        return article == null ? null
            : new(article.GetIconResource(IconSize.Normal), "Chat|Article", Localization.Get(article.title), () => LibraryLinks.Open(number));
    }
}
