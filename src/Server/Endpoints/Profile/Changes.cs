using VL2.ServerApi;
using Cargoes = Server.People.Cargoes;
using Person = Server.People.Person;

namespace Server.Endpoints;

/// <summary>Adds to an answer what has changed for the player since the version that the client knows.</summary>
internal static class Changes
{
    /// <summary>The records that are sent beside the profile, each with the fields of a person that it depends on.</summary>
    private static readonly (string[] reads, Action<Turn, ChangesTO> tell)[] records =
    [
        ([nameof(Person.today), nameof(Person.premium), nameof(Person.mine), nameof(Person.offers), nameof(Person.merchant),
                nameof(Person.returningTaken), nameof(Person.events), nameof(Person.statistic), nameof(Person.firstMatch), .. Cargoes.reads],
            (turn, changes) => changes.fair = ShopCalls.Get(turn)),
        ([nameof(Person.today), .. Cargoes.reads], (turn, changes) => changes.roulette = RouletteCalls.Begin(turn)),
        ([nameof(Person.mine), nameof(Person.activeDays), .. Cargoes.reads], (turn, changes) => changes.mines = BoonCalls.GetMines(turn)),
        ([nameof(Person.quests), nameof(Person.today), nameof(Person.dailyChests), nameof(Person.counts), nameof(Person.statistic),
                .. Cargoes.reads],
            (turn, changes) => changes.quests = QuestCalls.Get(turn)),
        ([nameof(Person.quests), nameof(Person.today), nameof(Person.counts), nameof(Person.statistic), .. Cargoes.reads],
            (turn, changes) => changes.tasks = TaskCalls.Get(turn, new() { requestMask = (long)MetaQuestsRequestMask.Full })),
        ([nameof(Person.events), nameof(Person.today), nameof(Person.counts), nameof(Person.statistic), nameof(Person.prizePieces),
                nameof(Person.name), nameof(Person.avatar), nameof(Person.border), .. Cargoes.reads],
            (turn, changes) => changes.events = EventCalls.GetEvents(turn)),
    ];

    /// <param name="known">The version that the client knows.</param>
    public static async Task AddTo<T>(ResponseData<T> answer, GameServer server, Person person, int known)
    {
        answer.i = person.version; // if Begin starts a new day, the next answer contains its changes
        if (person.version == known || person.keys.Count == 0) return;
        var turn = server.Begin(person);
        answer.changes = new() { profile = await ProfileCalls.GetChanged(turn, known) };
        foreach (var (reads, tell) in records)
            if (person.parts.HasChanged(reads, known)) tell(turn, answer.changes);
    }
}
