using System.Globalization;
using System.Text;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>How people are called. Two people of a server never have the same name, so that friends find the right one.</summary>
public static class Names
{
    private const int Shortest = 2, Longest = 20;
    private const string Strange = "NameStrange";

    public static ProfileNameResponseTO Save(Turn turn, ProfileNameTO request)
    {
        var name = Tidy(request.name ?? "");
        if (name != turn.person.name) Rename(turn, name);
        return new ProfileNameResponseTO { name = name, renamePrice = GetPrice(turn).CountOf<Gems>() };
    }

    /// <summary>The first renaming is free.</summary>
    internal static Price GetPrice(Turn turn) => turn.person.renamings == 0 ? [] : turn.economy.shop.store.rename;

    internal static Refusal Taken() => new(ErrorCode.ALREADY_HAVE, "Somebody else has this name", "NameTaken");

    private static void Rename(Turn turn, string name)
    {
        var (person, key) = (turn.person, Key.OfName(name));
        if (turn.server.people.Find(key) is { } other && other != person.id)
            throw Taken();
        if (person.name != null) // the first one comes from the game
        {
            turn.Pay(GetPrice(turn));
            person.renamings++;
        }
        person.name = name;
        person.keys.RemoveAll(Key.IsName);
        person.keys.Add(key);
    }

    /// <summary>Several blanks become one, and letters that nobody can see, or that turn the text around, aren't allowed.</summary>
    private static string Tidy(string name)
    {
        name = string.Join(' ', name.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        var length = new StringInfo(name).LengthInTextElements;
        if (length is < Shortest or > Longest || name.Length > 2 * Longest)
            throw new Refusal(ErrorCode.VALIDATION, $"A name has {Shortest} to {Longest} letters", Strange);
        if (!name.EnumerateRunes().All(IsAllowed) || !Alphabets.AreKept(name) || !name.EnumerateRunes().Any(Rune.IsLetterOrDigit))
            throw new Refusal(ErrorCode.VALIDATION, "A name is made of letters, digits, blanks and a few signs", Strange);
        return name;
    }

    private static bool IsAllowed(Rune letter)
        => Rune.IsLetterOrDigit(letter) || " -_.'’!?".EnumerateRunes().Contains(letter)
            || Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}
