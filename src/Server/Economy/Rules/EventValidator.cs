/*
 * Checks each event on its own: number, texts and picture, schedule, the points for matches if
 * there are any, and that a chest comes with a road. Check first collects the names of all texts,
 * since CheckLook depends on them. The checks don't stop at the first failure, so one event can
 * produce several errors.
 */
using KX.Content.Data;
using KX.Engine;
using Server.People;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Economy;

/// <summary>Each event needs a number of its own, its texts and picture, and days on which players can see it. A chest needs a road.</summary>
internal sealed class EventValidator : EconomyValidator
{
    /// <summary>The first number for events that server owners add. No later version of the game will use this number or a higher one.</summary>
    public const int FirstOfOwners = 901;

    /// <summary>
    /// The highest number that CheckNumber accepts, which leaves 99 numbers from FirstOfOwners on.
    /// </summary>
    private const int Last = 999;

    /// <summary>
    /// Filled once by Check before its loop, so that the files aren't read again for each event.
    /// </summary>
    private readonly HashSet<string> texts = [];

    protected override void Check()
    {
        texts.UnionWith(FindTexts());
        foreach (var rules in economy.events)
        {
            CheckNumber(rules);
            CheckLook(rules);
            CheckTime(rules);
            if (rules.matches is { } points) CheckPoints(points);
            Expect(rules.chest == null || rules.road != null, rules, "Players only see a chest beside a \"road\"", nameof(Event.chest));
        }
    }

    private void CheckNumber(Event rules)
    {
        // The event itself is left out, so its number only counts as taken if the battle pass or
        // another event has it. Two events that share a number are both reported.
        int[] taken = [ChallengesTO.BattlePass, .. economy.events.Where(other => other != rules).Select(other => other.number)];
        // Finds the number to suggest in the message: if 901 and 902 are taken, it is 903.
        var free = FirstOfOwners;
        while (taken.Contains(free)) free++;
        Expect(rules.number is > 0 and <= Last && !taken.Contains(rules.number), rules,
            $"Each event needs a number of its own, up to {Last}. {free} is free", nameof(Event.number));
    }

    private void CheckLook(Event rules)
    {
        foreach (var text in (string[])["", "Idea", "End"])
            Expect(texts.Contains($"Event|{rules.name}{text}"), rules, $"The text Event|{rules.name}{text} is missing", nameof(Event.name));
        // Without a server owner's content, the left side is null rather than true, so the picture
        // must exist as a file.
        Expect(server?.pictures.ContainsKey(rules.picture) == true || File.Exists(ContentFolder.Of($"pictures/{rules.picture}.svg")), rules,
            $"There is no picture {rules.picture}", nameof(Event.picture));
    }

    private void CheckTime(Event rules)
    {
        const string Message = "With this value the event never takes place";
        // Exactly one of the two must hold: the event has weeks, or it is for newcomers. Weeks
        // together with forNewcomers fail, as does neither. For newcomers the list is empty, so
        // the range check passes by itself.
        Expect(rules.weeks.Length > 0 != rules.forNewcomers && Array.TrueForAll(rules.weeks, week => week is > 0 and <= EventOccurrence.WeeksOfYear),
            rules,
            Message, nameof(Event.weeks));
        Expect(rules.days > 0, rules, Message, nameof(Event.days));
        Expect(rules.weekday is > 0 and <= 7, rules, "A week has the days 1 to 7", nameof(Event.weekday));
        // An empty list passes; otherwise a single unknown hero is enough for an error.
        Expect(Array.TrueForAll(rules.fromHeroes, hero => Array.Exists(economy.heroes.all, known => known.clientId == hero)), rules, Message,
            nameof(Event.fromHeroes));
        Expect(rules.campaign == 0 || records.Get<CampaignMapInfo>(campaign => campaign.groupId == rules.campaign).Any(), rules,
            "There is no such campaign",
            nameof(Event.campaign));
    }

    private void CheckPoints(MatchPoints points)
    {
        // Empty counts need no quest goal. For others, a negative result of FindGoal means that no
        // goal matches.
        Expect(points.counts.Length == 0 || economy.quests.FindGoal(points.counts) >= 0, points, "No quest counts these values, so they have no text",
            nameof(MatchPoints.counts));
        Expect(points.kind == null || Array.Exists(economy.modes.all, mode => mode.type == points.kind), points,
            "Players can't choose this type of match", nameof(MatchPoints.kind));
    }

    /// <summary>The names of the texts that exist in at least one language.</summary>
    private IEnumerable<string> FindTexts()
    {
        var usual = Directory.GetFiles(ContentFolder.Of("texts"), "*.json").Select(file => DataFile.Parse(File.ReadAllBytes(file), file));
        // OfType drops files for which Read returns null, and without a server owner's content the
        // list is empty.
        var own = server?.FindIn("texts").Select(language => server.Read($"texts/{language}.json")).OfType<DataNode>() ?? [];
        return usual.Concat(own).SelectMany(file => file.members).Select(text => text.name);
    }
}
