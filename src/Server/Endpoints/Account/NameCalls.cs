using System.Globalization;
using System.Text;
using KX.Engine;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Changes the names of players. Names that look like another player's are refused.</summary>
public static class NameCalls
{
    private const int MinLength = 2, MaxLength = 20;

    /// <summary>For how many weeks after the current one a name that a player has given up stays reserved for them.</summary>
    private const int WeeksKept = 4;

    public static async Task<ProfileNameResponseTO> Save(CallContext context, ProfileNameTO request)
    {
        var name = Normalize(request.name ?? "");
        if (name != context.person.name) await Rename(context, name, byGame: request.silent);
        return new ProfileNameResponseTO { name = name, renamePrice = GetPrice(context).CountOf<Gems>() };
    }

    /// <summary>The price of another name. The first change is free.</summary>
    internal static Price GetPrice(CallContext context) => context.person.renamings == 0 ? [] : context.economy.shop.store.rename;

    internal static RefusedException Taken() => new(ErrorCode.ALREADY_HAVE, "Somebody else has this name", ErrorKey.NameTaken);

    /// <param name="byGame">Whether the game has given the name by itself.</param>
    private static async Task Rename(CallContext context, string name, bool byGame)
    {
        var (person, week) = (context.person, (People.Calendar.GetDay(context.server.clock.GetUnixTime()) - 1) / 7);
        if (ReservedNames.Contain(name))
            throw new RefusedException(ErrorCode.ALREADY_HAVE, "This name is reserved for those who run the server", ErrorKey.NameOfHouse);
        if (await IsTaken(context, name, week)) throw Taken();
        if (person.name != null) // the game gives the first name by itself, so it costs nothing
        {
            // At home, the game replaces its random name by one that the player has chosen elsewhere. They keep their free change. A guest could say
            // that their game did so.
            if (!byGame || !context.server.owner.isHome || context.server.isShared)
            {
                context.Pay(GetPrice(context));
                person.renamings++;
            }
            var former = Key.OfFormerName(person.name, week + WeeksKept);
            if (await context.server.players.Find(former) == null) Key.AddLatest(person.keys, former, Key.IsFormerName);
        }
        person.name = name;
        person.keys.RemoveAll(Key.HoldsName);
        person.keys.AddRange([Key.OfName(name), Key.OfShape(name)]);
    }

    /// <summary>Whether another player has this name, has had it lately, or has one that looks the same.</summary>
    private static async Task<bool> IsTaken(CallContext context, string name, int week)
    {
        var former = Enumerable.Range(week, WeeksKept + 1).Select(end => Key.OfFormerName(name, end));
        var older = Key.OfName(LookalikeName.Of(name)); // finds players who have no key for their shape yet, if their name equals its shape
        foreach (var key in former.Append(older).Append(Key.OfName(name)).Append(Key.OfShape(name)))
            if (await context.server.players.Find(key) is { } holder && holder != context.person.id) return true;
        return false;
    }

    /// <summary>Removes unnecessary spaces from a name, and refuses the name if its length or any of its characters isn't allowed.</summary>
    private static string Normalize(string name)
    {
        name = string.Join(' ', name.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        var length = new StringInfo(name).LengthInTextElements;
        if (length is < MinLength or > MaxLength || name.Length > 2 * MaxLength)
            throw new RefusedException(ErrorCode.VALIDATION, $"A name has {MinLength} to {MaxLength} letters", ErrorKey.NameStrange);
        if (!name.EnumerateRunes().All(IsAllowed) || !NameAlphabets.AreUnmixed(name) || !name.EnumerateRunes().Any(Rune.IsLetterOrDigit))
            throw new RefusedException(ErrorCode.VALIDATION, "A name is made of letters, digits, blanks and a few signs", ErrorKey.NameStrange);
        return name;
    }

    private static bool IsAllowed(Rune letter)
        => Rune.IsLetterOrDigit(letter) || " -_.'’!?".EnumerateRunes().Contains(letter)
            || Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}

/// <summary>Names that players can't choose: whoever had such a name would seem to speak for those who run the server.</summary>
internal static class ReservedNames
{
    private static readonly HashSet<string> shapes = [.. new[]
    {
        "Velmora", "Server", "System", "Admin", "Administrator", "Moderator", "Support", "Developer",
        "Велмора", "Сервер", "Система", "Админ", "Администратор", "Модератор", "Поддержка", "Разработчик",
    }.Select(GetShape)];

    /// <summary>Whether a name is reserved. Additional digits and signs make no difference.</summary>
    public static bool Contain(string name) => shapes.Contains(GetShape(KeepLetters(name))) || shapes.Contains(KeepLetters(GetShape(name)));

    /// <summary>The <see cref="LookalikeName"/> of a text, in which a small i also counts as an l.</summary>
    private static string GetShape(string text) => LookalikeName.Of(text).Replace('i', 'l');

    private static string KeepLetters(string text) => string.Concat(text.Where(char.IsLetter));
}
