using System.Text.Json;
using System.Text.Json.Serialization;
using KX.Content.Data;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Notices;

/// <summary>News for all players, in the format of the files in <c>content/news</c>.</summary>
public sealed class Notice : IJsonOnDeserialized
{
    /// <summary>The languages of news, in the order by which clients number them (<see cref="Person.language"/>).</summary>
    internal static readonly string[] languages = ["en", "ru"];

    /// <summary>When it was written, with a time if the order within the day matters.</summary>
    public required DateTime date;

    /// <summary>A picture of the game, by its path in <c>content/pictures</c>.</summary>
    public required string picture;
    public NoticeText? en, ru;

    /// <summary>A web page with more about the news. Players are asked before it is opened.</summary>
    public string? link;

    /// <summary>The place in the game that the button of the news opens if there is no link: see <see cref="NewsTarget"/>.</summary>
    public string? place;

    /// <summary>The end of the event or offer that the news announces.</summary>
    public DateTime? until;

    /// <summary>The reward. If there is a link, only players who open that page get it.</summary>
    [JsonConverter(typeof(NoticeRewardJsonConverter))] public Reward? reward;

    /// <summary>The names of the players who can get the reward; null if it isn't limited to certain players.</summary>
    [JsonPropertyName("for")] public string[]? names;

    /// <summary>Rejects unknown places, and news with both a link and a place.</summary>
    void IJsonOnDeserialized.OnDeserialized()
    {
        if (place == null) return;
        if (link != null) throw new JsonException("It can have a \"link\" or a \"place\", not both");
        if (NewsTarget.Read(place) == null)
            throw new JsonException($"There is no place \"{place}\". There are {NewsTarget.all}, and the last three need a number, as \"hero/3\"");
    }

    /// <summary>Whether a player can get its reward.</summary>
    internal bool IsFor(Person person)
    {
        if (until is { } end && person.clock.system >= new DateTimeOffset(end).ToUnixTimeMilliseconds()) return false;
        if (names != null) return Array.Exists(names, name => person.keys.Contains(Key.OfName(name)));
        return link != null || person.joined < new DateTimeOffset(date.Date.AddDays(1)).ToUnixTimeMilliseconds()
            || date.Date == DateTimeOffset.FromUnixTimeMilliseconds(person.clock.system).LocalDateTime.Date; // the player's clock can be ahead
    }

    /// <param name="now">In milliseconds since 1970.</param>
    /// <param name="isOwn">Whether it comes from the server's owner.</param>
    public NewsResponseItemTO CreateItem(string? language, string name, long now, bool isOwn)
    {
        var noticeText = Find(language, name);
        return new()
        {
            createTs = GetId(name),
            imagePath = picture,
            header = noticeText.title,
            text = string.Join("\n\n", noticeText.text),
            showMoreLink = link ?? "",
            buttonMore = noticeText.more ?? "",
            customAction = place,
            isCommunity = isOwn,
            bringsReward = reward != null && link != null,
            isEvent = until != null,
            eventSecs = until is { } end ? Math.Max(0, (new DateTimeOffset(end).ToUnixTimeMilliseconds() - now) / 1000) : 0,
        };
    }

    internal NoticeText Find(string? language, string name) => (language == "ru" ? ru : en) ?? en ?? ru ?? new() { title = name, text = [] };

    /// <summary>
    /// The id by which clients remember that the news was read. It is the date in milliseconds, plus up to a minute that depends on the file name.
    /// </summary>
    internal long GetId(string name)
        => new DateTimeOffset(DateTime.SpecifyKind(date, DateTimeKind.Utc)).ToUnixTimeMilliseconds()
        + name.Aggregate(0, (sum, character) => (sum * 31 + character) % 60_000);

    public sealed class NoticeText
    {
        public required string title;

        /// <summary>The paragraphs of the text.</summary>
        public required string[] text;

        /// <summary>The label of the button that opens the link or the place; null for the usual label.</summary>
        public string? more;
    }
}

/// <summary>Reads rewards in the format of <c>content/economy</c>.</summary>
internal sealed class NoticeRewardJsonConverter : JsonConverter<Reward>
{
    public override Reward Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var text = JsonDocument.ParseValue(ref reader);
        var reward = EconomyReader.ReadReward(DataFile.Parse(JsonSerializer.SerializeToUtf8Bytes(text.RootElement), "reward"), out var errors);
        return errors.Count == 0 && reward != null ? reward : throw new JsonException(string.Join('\n', errors));
    }

    public override void Write(Utf8JsonWriter writer, Reward reward, JsonSerializerOptions options) => throw new NotSupportedException();
}
