using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>How people are called. No two people of a server have names that look the same, so that friends find the right one.</summary>
public static class Names
{
    private const int Shortest = 2, Longest = 20;

    /// <summary>For how many weeks nobody else can take a name that somebody has given up: their friends would take the other for them.</summary>
    private const int WeeksKept = 4;

    public static async Task<ProfileNameResponseTO> Save(Turn turn, ProfileNameTO request)
    {
        var name = Tidy(request.name ?? "");
        if (name != turn.person.name) await Rename(turn, name);
        return new ProfileNameResponseTO { name = name, renamePrice = GetPrice(turn).CountOf<Gems>() };
    }

    /// <summary>What another name costs. The first renaming is free.</summary>
    internal static Price GetPrice(Turn turn) => turn.person.renamings == 0 ? [] : turn.economy.shop.store.rename;

    internal static Refusal Taken() => new(ErrorCode.ALREADY_HAVE, "Somebody else has this name", ErrorKey.NameTaken);

    private static async Task Rename(Turn turn, string name)
    {
        var (person, week) = (turn.person, (People.Calendar.GetDay(turn.server.clock.Now()) - 1) / 7);
        if (HouseNames.Contain(name)) throw new Refusal(ErrorCode.ALREADY_HAVE, "This name is for those who run the server", ErrorKey.NameOfHouse);
        if (await IsTaken(turn, name, week)) throw Taken();
        if (person.name != null) // the first one comes from the game
        {
            turn.Pay(GetPrice(turn));
            person.renamings++;
            var former = Key.OfFormerName(person.name, week + WeeksKept);
            if (await turn.server.people.Find(former) == null) Key.AddLatest(person.keys, former, Key.IsFormerName);
        }
        person.name = name;
        person.keys.RemoveAll(Key.HoldsName);
        person.keys.AddRange([Key.OfName(name), Key.OfShape(name)]);
    }

    /// <summary>Whether somebody else is called so, or has been lately, or has a name that looks the same.</summary>
    private static async Task<bool> IsTaken(Turn turn, string name, int week)
    {
        var former = Enumerable.Range(week, WeeksKept + 1).Select(end => Key.OfFormerName(name, end));
        var older = Key.OfName(NameShape.Of(name)); // most names of those who haven't been here since there are shapes
        foreach (var key in former.Append(older).Append(Key.OfName(name)).Append(Key.OfShape(name)))
            if (await turn.server.people.Find(key) is { } holder && holder != turn.person.id) return true;
        return false;
    }

    /// <summary>
    /// A name as it is kept. Several blanks become one, and letters that nobody can see, or that turn the text around, aren't allowed.
    /// </summary>
    private static string Tidy(string name)
    {
        name = string.Join(' ', name.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        var length = new StringInfo(name).LengthInTextElements;
        if (length is < Shortest or > Longest || name.Length > 2 * Longest)
            throw new Refusal(ErrorCode.VALIDATION, $"A name has {Shortest} to {Longest} letters", ErrorKey.NameStrange);
        if (!name.EnumerateRunes().All(IsAllowed) || !Alphabets.AreKept(name) || !name.EnumerateRunes().Any(Rune.IsLetterOrDigit))
            throw new Refusal(ErrorCode.VALIDATION, "A name is made of letters, digits, blanks and a few signs", ErrorKey.NameStrange);
        return name;
    }

    private static bool IsAllowed(Rune letter)
        => Rune.IsLetterOrDigit(letter) || " -_.'’!?".EnumerateRunes().Contains(letter)
            || Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}

/// <summary>Names that nobody may have: whoever is called so would seem to speak for those who run the server.</summary>
internal static class HouseNames
{
    private static readonly HashSet<string> shapes = [.. new[]
    {
        "Velmora", "Server", "System", "Admin", "Administrator", "Moderator", "Support", "Developer",
        "Велмора", "Сервер", "Система", "Админ", "Администратор", "Модератор", "Поддержка", "Разработчик",
    }.Select(GetShape)];

    /// <summary>Whether a name is one that nobody may have. Numbers and signs around it make no difference.</summary>
    public static bool Contain(string name) => shapes.Contains(GetShape(KeepLetters(name))) || shapes.Contains(KeepLetters(GetShape(name)));

    /// <summary>A large i has the shape of an l, and here it has to be the small one as well.</summary>
    private static string GetShape(string text) => NameShape.Of(text).Replace('i', 'l');

    private static string KeepLetters(string text) => string.Concat(text.Where(char.IsLetter));
}

/// <summary>
/// The letters of which names are made. A word keeps to one alphabet: the Russian "о" looks like the Latin "o", and would make another name that
/// nobody can tell apart. For the same reason letters aren't allowed that can also be written in another way, such as wide ones and accents that are
/// signs of their own. The framework could bring these into one form, but only with data about languages that this program does without.
/// </summary>
internal static partial class Alphabets
{
    /// <summary>Letters with a dot below that is a sign of its own.</summary>
    private const string LettersWithDots = @"\u0929\u0931\u0934\u0958-\u095F\u09DC-\u09DF\u0A33\u0A36\u0A59-\u0A5E\u0B5C\u0B5D";

    private static readonly string[] others =
        ["Devanagari", "Bengali", "Gurmukhi", "Gujarati", "Oriya", "Tamil", "Telugu", "Kannada", "Malayalam", "Sinhala", "Thai", "Lao", "Myanmar",
            "Ethiopic"];

    private static readonly Regex[] all =
    [
        // Latin
        Create(@"\p{IsBasicLatin}\p{IsLatin-1Supplement}\p{IsLatinExtended-A}\p{IsLatinExtendedAdditional}ƏəƠơƯưȘ-ț-[ªºĲĳĿŀŉſẚẛ]"),
        Create("Ά-ώ"), // Greek
        Create("Ѐ-ҁҊ-ԯ"), // Cyrillic
        Create("Ա-Ֆա-ֆ"), // Armenian
        Create("ა-ჺ"), // Georgian
        Create("א-ת"), // Hebrew
        Create("ء-غف-يٮ-ٴٹ-ۓە٠-٩۰-۹"), // Arabic

        // those of East Asia, which mix them, also with ours
        Create(@"A-Za-z々\p{IsHiragana}\p{IsKatakana}\p{IsBopomofo}\p{IsCJKUnifiedIdeographsExtensionA}\p{IsCJKUnifiedIdeographs}\p{IsHangulSyllables}"
            + @"\uD840-\uD87D\uDC00-\uDFFF-[\u3099\u309A\u309F\u30FF]"),
        .. others.Select(name => Create($@"\p{{Is{name}}}-[{LettersWithDots}]")),
    ];

    /// <summary>Whether each word of a name has letters of only one alphabet. All else may stand between words.</summary>
    public static bool AreKept(string name) => Word().Matches(name).All(word => Array.Exists(all, alphabet => alphabet.IsMatch(word.Value)));

    private static Regex Create(string letters) => new($@"^([0-9]|[{letters}])+$");

    [GeneratedRegex(@"[\p{L}\p{M}\p{Nd}\p{Cs}]+")]
    private static partial Regex Word();
}
